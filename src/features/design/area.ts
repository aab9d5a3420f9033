import type { Area } from '@/core/feature/area';

import { designPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const designArea: Area = {
  texts: [{ ar, en }],
  pushLinks: designPushLinks,
};
