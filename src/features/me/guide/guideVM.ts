import { serverText, tx, type ViewContext } from '@/core/format/viewContext';

import { guidePlayPath } from '../links';
import { GUIDE_CATALOGUE, guidePosterUrl, guideVideoUrl, type GuideVideo, isFor } from './guideCatalogue';
import type { GuideViewer } from './guideViewer';

export interface GuideItem {
  readonly n: number;
  readonly title: string;
  /** Minutes and seconds, such as 1:05. */
  readonly duration: string;
  readonly video: string;
  readonly poster: string;
  readonly watched: boolean;
  readonly path: string;
}

export interface GuideGroup {
  readonly key: 'start' | 'job' | 'everyone';
  readonly title: string | null;
  readonly items: readonly GuideItem[];
}

interface GuideInput extends Omit<GuideViewer, 'design'> {
  readonly design?: boolean;
  /** The numbers of the videos. */
  readonly watched: readonly number[];
}

/** The first of all videos. */
const FIRST = 1;

const GROUPS = [
  { key: 'start', titleKey: 'me.guide_start_here', holds: ({ n }: GuideVideo) => n === FIRST },
  { key: 'job', titleKey: 'me.guide_for_your_job', holds: (video: GuideVideo) => video.for !== 'all' },
  {
    key: 'everyone',
    titleKey: 'me.guide_for_everyone',
    holds: (video: GuideVideo) => video.for === 'all' && video.n !== FIRST,
  },
] as const;

const durationOf = (secs: number) => `${Math.floor(secs / 60)}:${String(secs % 60).padStart(2, '0')}`;

/** A video without a title is not ready to be shown. */
export const guideTitle = (ctx: ViewContext, n: number): string | null => serverText(ctx, `me.guide_v${n}`);

export function guideVM(ctx: ViewContext, { audience, watched, design = false }: GuideInput) {
  const itemsOf = (video: GuideVideo): GuideItem[] => {
    const { n, secs } = video;
    const title = guideTitle(ctx, n);
    if (title === null) return [];
    return [
      {
        n,
        title,
        duration: durationOf(secs[ctx.lang]),
        video: guideVideoUrl(n, ctx.lang),
        poster: guidePosterUrl(n, ctx.lang),
        watched: watched.includes(n),
        path: guidePlayPath(n),
      },
    ];
  };
  const visible = GUIDE_CATALOGUE.filter((video) => isFor(video, audience, design));
  const groups = GROUPS.map(({ key, titleKey, holds }): GuideGroup => ({
    key,
    title: tx(ctx, titleKey),
    items: visible.filter(holds).flatMap(itemsOf),
  })).filter(({ items }) => items.length > 0);
  const items = groups.flatMap((group) => group.items);
  return {
    title: tx(ctx, 'me.app_guide'),
    intro: { title: tx(ctx, 'me.guide_intro_title'), body: tx(ctx, 'me.guide_intro_body') },
    groups,
    watched: items.filter((item) => item.watched).length,
    total: items.length,
  };
}
