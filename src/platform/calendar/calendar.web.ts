import type { Calendar, CalendarEvent } from './port';

/** Gone after a reload, like an event that was deleted. */
const events = new Map<string, CalendarEvent>();

function wordsOf({ title, startDate, endDate, timeZone, location, url }: CalendarEvent): string {
  const format = new Intl.DateTimeFormat('en-GB', { dateStyle: 'medium', timeStyle: 'short', timeZone });
  return [title, `${format.format(startDate)} – ${format.format(endDate)}`, location, url].filter(Boolean).join('\n');
}

export const calendar: Calendar = {
  async create(event) {
    if (!window.confirm(wordsOf(event))) return null;
    const id = `${Date.now()}-${events.size}`;
    events.set(id, event);
    return id;
  },
  async open(id) {
    const event = events.get(id);
    if (!event) throw new Error('event_not_found');
    window.alert(wordsOf(event));
  },
};
