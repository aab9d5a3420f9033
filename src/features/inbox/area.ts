import type { Area } from '@/core/feature/area';

import { inboxPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const inboxArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  pushLinks: inboxPushLinks,
};
