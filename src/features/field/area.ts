import type { Area } from '@/core/feature/area';

import { fieldPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const fieldArea: Area = {
  texts: [{ ar, en }],
  pushLinks: fieldPushLinks,
};
