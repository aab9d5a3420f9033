import type { Area } from '@/core/feature/area';

import { ar as exportsAr } from './exports/texts.ar';
import { en as exportsEn } from './exports/texts.en';
import { ar as feedAr } from './feed/texts.ar';
import { en as feedEn } from './feed/texts.en';
import { ar as insightsAr } from './insights/texts.ar';
import { en as insightsEn } from './insights/texts.en';
import { useReportsHub } from './useReportsHub';

export const reportsArea: Area = {
  texts: [
    { ar: () => exportsAr, en: () => exportsEn },
    { ar: () => insightsAr, en: () => insightsEn },
    { ar: () => feedAr, en: () => feedEn },
  ],
  useHub: (ctx) => useReportsHub(ctx),
};
