/*
 * Bundles the news feature's Arabic and English texts, push links and two hooks into the one
 * object typed as Area.
 */
import type { Area } from '@/core/feature/area';

import { newsPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { useNewsHub, useNewsTodayLinks } from './useNewsLinks';

export const newsArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  pushLinks: newsPushLinks,
  useHub: (ctx) => useNewsHub(ctx),
  useTodayLinks: () => useNewsTodayLinks(),
};
