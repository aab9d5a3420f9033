/*
 * Gathers the sales feature's texts, push links and two hooks into one object of the shape that
 * the core's Area type asks for.
 */
import type { Area } from '@/core/feature/area';

import { salesPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { useSalesHub, useSalesTodayLinks } from './useSalesHub';

export const salesArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  pushLinks: salesPushLinks,
  useHub: (ctx) => useSalesHub(ctx),
  useTodayLinks: () => useSalesTodayLinks(),
};
