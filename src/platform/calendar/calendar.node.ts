import type { Calendar, CalendarEvent } from './port';

/** Tests: the user saves every event. */
export const calendar: Calendar & { readonly events: Map<string, CalendarEvent> } = {
  events: new Map(),
  async create(event) {
    const id = `event-${calendar.events.size + 1}`;
    calendar.events.set(id, event);
    return id;
  },
  async open(id) {
    if (!calendar.events.has(id)) throw new Error('event_not_found');
  },
};
