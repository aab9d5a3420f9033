import type { AreaWrites } from './sample';

export const social: AreaWrites = {
  open: [
    'POST /social/posts',
    'PATCH /social/posts/:id',
    'DELETE /social/posts/:id',
    'POST /social/posts/:id/publish-now',
    'POST /social/posts/:id/retry',
    'POST /social/brands/:id/hide',
    'DELETE /social/brands/:id/hide',
    'POST /social/tags',
    'POST /social/hashtags',
    'POST /social/mentions',
    'DELETE /social/hashtags/:id',
    'DELETE /social/mentions/:id',
    'POST /social/collections',
    'PATCH /social/collections/:id',
    'DELETE /social/collections/:id',
    'POST /social/collections/:id/run-now',
    'POST /social/collections/:id/stories',
    'DELETE /social/collections/:id/stories/:story',
    'POST /social/upload-url',
  ],
};
