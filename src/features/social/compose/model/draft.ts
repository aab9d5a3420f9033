import { toggled } from '@/core/feature/toggled';

import { type Platform, platformsOf } from '../../data/platforms';
import { brandPlatforms, type SocialBrand } from '../../data/socialBrand';
import type { PostType } from '../../data/socialPost';
import { baghdadToUtc, type When } from '../../kit/baghdadTime';
import { type DraftMedia, isReady, mediaBody } from '../../media/draftMedia';
import { pickKindFor, type PostFormat } from '../../media/limits';

export interface SocialDraft extends When {
  readonly step: number;
  readonly brandId: string | null;
  readonly type: PostType;
  readonly format: PostFormat;
  readonly platforms: readonly Platform[];
  readonly alsoStory: boolean;
  readonly caption: string;
  readonly media: readonly DraftMedia[];
  readonly tags: readonly string[];
  readonly collaborators: readonly string[];
  readonly mode: 'schedule' | 'now';
  readonly destination: 'once' | 'collection';
  readonly collectionId: string | null;
}

/** Takes what is to change, from the draft as it is by then. */
export type ChangeDraft = (change: (draft: SocialDraft) => Partial<SocialDraft>) => void;

const ONCE = { destination: 'once', collectionId: null } as const;

export const emptyDraft = (when: When, brandId: string | null = null): SocialDraft => ({
  step: 0,
  brandId,
  type: 'feed',
  format: 'single',
  platforms: [],
  alsoStory: false,
  caption: '',
  media: [],
  tags: [],
  collaborators: [],
  mode: 'schedule',
  ...when,
  ...ONCE,
});

export const toCollection = (draft: SocialDraft): boolean =>
  draft.type === 'story' && draft.destination === 'collection';
export const stepsOf = (draft: SocialDraft): number => (toCollection(draft) ? 2 : 3);
export const hasCaption = ({ type }: Pick<SocialDraft, 'type'>): boolean => type !== 'story';
export const canCollaborate = (draft: SocialDraft): boolean =>
  draft.type !== 'story' && draft.platforms.includes('instagram');
export const canAlsoStory = (draft: SocialDraft): boolean => draft.type === 'feed' && draft.media.length > 0;

export function pickType(draft: SocialDraft, type: PostType): SocialDraft {
  if (type === draft.type) return draft;
  const media = draft.media.filter(({ kind }) => kind === pickKindFor(type));
  const single = { media: media.slice(0, 1), alsoStory: false, format: 'single' } as const;
  return { ...draft, type, media, ...(type !== 'feed' && single), ...(type !== 'story' && ONCE) };
}

export function pickDestination(
  draft: SocialDraft,
  destination: SocialDraft['destination'],
  active: readonly string[],
): SocialDraft {
  if (draft.type !== 'story') return draft;
  if (destination === 'once') return { ...draft, ...ONCE };
  const collectionId = active.find((id) => id === draft.collectionId) ?? active[0];
  return collectionId ? { ...draft, destination, collectionId } : draft;
}

const withPlatforms = (draft: SocialDraft, platforms: readonly Platform[]): SocialDraft => ({
  ...draft,
  platforms,
  collaborators: platforms.includes('instagram') ? draft.collaborators : [],
});

/** One that the brand has lost meanwhile can still be switched off. */
export const togglePlatform = (draft: SocialDraft, brand: SocialBrand | undefined, platform: Platform): SocialDraft =>
  brand?.[platform] || draft.platforms.includes(platform)
    ? withPlatforms(draft, platformsOf(toggled(draft.platforms, platform)))
    : draft;

/** An upload belongs to its brand. As a failed one it keeps the post back, which would else go out without its photo. */
const unsent = (item: DraftMedia): DraftMedia => ({
  ...item,
  state: 'failed',
  url: null,
  thumbnailUrl: null,
  coverBusy: false,
});

/** All that belongs to the brand before goes, and its files have to be taken out or picked again. */
export const pickBrand = (draft: SocialDraft, brand: SocialBrand): SocialDraft =>
  brand.brand_id === draft.brandId
    ? draft
    : withPlatforms(
        { ...draft, brandId: brand.brand_id, tags: [], media: draft.media.map(unsent), ...ONCE },
        brandPlatforms(brand),
      );

/** Null while it cannot be sent. The caption goes as it was typed. */
export function createBody(draft: SocialDraft) {
  const { brandId, caption, media, tags, collaborators } = draft;
  const scheduledAt = draft.mode === 'now' ? null : baghdadToUtc(draft.day, draft.time);
  if (!brandId || !media.every(isReady) || (draft.mode === 'schedule' && !scheduledAt)) return null;
  return {
    brand_id: brandId,
    platforms: platformsOf(draft.platforms),
    post_type: draft.type,
    ...(hasCaption(draft) && caption.trim() !== '' && { caption }),
    media_items: mediaBody(media),
    ...(scheduledAt ? { scheduled_at: scheduledAt } : { publish_now: true }),
    ...(tags.length > 0 && { tags }),
    ...(canCollaborate(draft) && collaborators.length > 0 && { ig_collaborators: collaborators }),
    ...(draft.alsoStory && canAlsoStory(draft) && { also_share_as_story: true }),
  };
}

export const collectionStoryBody = ({ collectionId, media: [image] }: SocialDraft) =>
  collectionId && image?.url && isReady(image) ? { collection_id: collectionId, image_url: image.url } : null;
