import type { AreaWrites } from './sample';

export const team: AreaWrites = {
  open: [
    'PUT /team-rules',
    'POST /team-rules/brand-days',
    'POST /team-rules/brand-days/cancel',
    'POST /team-rules/structure/move',
    'POST /team-rules/structure/undo',
    'POST /review360/forms/:id/submit',
    'POST /review360/idea',
  ],
};
