import type { Platform } from '../../data/platforms';
import { canAlsoStory, type SocialDraft } from './draft';

export type PreviewTab = Platform | 'story';

const STORY_RATIO = 9 / 16;
const [FEED_TALLEST, FEED_WIDEST] = [0.8, 1.91];

export function previewTabs(draft: SocialDraft): PreviewTab[] {
  if (draft.type === 'story') return ['story'];
  return draft.alsoStory && canAlsoStory(draft) ? [...draft.platforms, 'story'] : [...draft.platforms];
}

export function previewFrame(tab: PreviewTab, { media: [first], type }: SocialDraft, width: number, maxHeight: number) {
  if (tab === 'story') {
    const height = Math.min(Math.round(width / STORY_RATIO), maxHeight);
    return { width: Math.round(height * STORY_RATIO), height, fit: 'contain' } as const;
  }
  const own =
    first?.width && first.height ? Math.min(FEED_WIDEST, Math.max(FEED_TALLEST, first.width / first.height)) : null;
  return { width, height: Math.round(width / (own ?? (type === 'video' ? 16 / 9 : 1))), fit: 'cover' } as const;
}
