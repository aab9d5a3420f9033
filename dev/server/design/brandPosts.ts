import type { State } from '../area';
import { BRANDS } from '../people';
import { postsOf, standsAt } from '../social/posts';

/** The brands' posts that are out or will be, newest first, as plans and boosts name them. */
export const brandPosts = (state: State) =>
  postsOf(state)
    .filter(({ status }) => status === 'published' || status === 'scheduled')
    .toSorted((a, b) => standsAt(b) - standsAt(a))
    .flatMap((post) => {
      const brand = BRANDS.find(({ id }) => id === post.brand);
      const { id, type, caption, status } = post;
      const at = new Date(standsAt(post)).toISOString();
      return brand
        ? {
            id,
            brand,
            caption,
            at,
            format: ['story', 'reel', 'carousel'].includes(type) ? type : null,
            published: status === 'published',
          }
        : [];
    });
