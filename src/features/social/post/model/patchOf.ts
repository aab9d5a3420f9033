import type { SocialPost } from '../../data/socialPost';
import { baghdadToUtc, utcToBaghdad, type When } from '../../kit/baghdadTime';
import { type DraftMedia, mediaBody } from '../../media/draftMedia';

export interface EditForm extends When {
  readonly caption: string;
  readonly media: readonly DraftMedia[];
}

const toDraft = (
  { type, url, thumbnail_url: thumbnailUrl, size_bytes: size, ...facts }: SocialPost['media_items'][number],
  at: number,
): DraftMedia => ({
  ...facts,
  key: `srv:${at}:${url}`,
  kind: type,
  localUri: null,
  url,
  state: 'done',
  progress: 1,
  size,
  thumbnailUrl,
});

export const editFormOf = (post: SocialPost): EditForm => ({
  caption: post.caption ?? '',
  media: post.media_items.map(toDraft),
  ...utcToBaghdad(post.scheduled_at),
});

const addresses = ({ media }: EditForm) => JSON.stringify(media.map(({ url }) => url));

/** Only what differs. `post` is the post as it was when the form opened, or a refresh would make changes of its own. */
export function patchOf(post: SocialPost, form: EditForm): object {
  const before = editFormOf(post);
  const instant = form.day === before.day && form.time === before.time ? null : baghdadToUtc(form.day, form.time);
  return {
    ...(post.post_type !== 'story' && form.caption !== before.caption && { caption: form.caption }),
    ...(addresses(form) !== addresses(before) && { media_items: mediaBody(form.media) }),
    ...(instant && { scheduled_at: instant }),
  };
}
