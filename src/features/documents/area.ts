import type { Area } from '@/core/feature/area';

import { ar as letterAr } from './letter/texts.ar';
import { en as letterEn } from './letter/texts.en';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const documentsArea: Area = {
  texts: [
    { ar: () => ar, en: () => en },
    { ar: () => letterAr, en: () => letterEn },
  ],
};
