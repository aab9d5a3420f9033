import type { Area } from '@/core/feature/area';

import { newsPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const newsArea: Area = {
  texts: [{ ar, en }],
  pushLinks: newsPushLinks,
};
