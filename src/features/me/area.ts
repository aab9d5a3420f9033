import type { Area } from '@/core/feature/area';

import { ar } from './texts.ar';
import { en } from './texts.en';

export const meArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
};
