import type { Area } from '@/core/feature/area';

import { foundersPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const foundersArea: Area = {
  texts: [{ ar, en }],
  pushLinks: foundersPushLinks,
};
