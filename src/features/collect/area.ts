/*
 * Bundles the texts in two languages, the push links and the hub hook of this feature for the app
 * to register.
 */
import type { Area } from '@/core/feature/area';

import { collectPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { useCollectHub } from './useCollectHub';

export const collectArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  pushLinks: collectPushLinks,
  useHub: (ctx) => useCollectHub(ctx),
};
