import type { Area } from '@/core/feature/area';

import { salesPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const salesArea: Area = {
  texts: [{ ar, en }],
  pushLinks: salesPushLinks,
};
