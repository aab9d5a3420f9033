import type { AreaWrites } from './sample';

export const events: AreaWrites = {
  open: [
    'POST /events',
    'PATCH /events/:id',
    'POST /events/:id/status',
    'table /rest/v1/events',
    'table /rest/v1/event_rsvps',
    'POST /activities',
    'PATCH /activities/:id',
  ],
};
