// from the package's root these two throw
import { createEventInCalendarAsync, openEventInCalendarAsync } from 'expo-calendar/legacy';

import type { Calendar } from './port';

export const calendar: Calendar = {
  async create({ startDate, endDate, location, url, notes, ...event }) {
    // Android's form has no field for a link
    const text = [notes, url].filter(Boolean).join('\n\n');
    const { id } = await createEventInCalendarAsync({
      ...event,
      startDate: new Date(startDate),
      endDate: new Date(endDate),
      ...(location && { location }),
      ...(url && { url }),
      ...(text && { notes: text }),
    });
    return id;
  },
  open: async (id) => void (await openEventInCalendarAsync({ id })),
};
