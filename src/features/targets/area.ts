import type { Area } from '@/core/feature/area';

import { ar as boardAr } from './board/texts.ar';
import { en as boardEn } from './board/texts.en';
import { ar as kpiAr } from './kpi/texts.ar';
import { en as kpiEn } from './kpi/texts.en';
import { ar as legacyAr } from './legacy/texts.ar';
import { en as legacyEn } from './legacy/texts.en';
import { ar as monthAr } from './month-rules/texts.ar';
import { en as monthEn } from './month-rules/texts.en';
import { ar as settingsAr } from './settings/texts.ar';
import { en as settingsEn } from './settings/texts.en';
import { ar as suggestAr } from './suggest/texts.ar';
import { en as suggestEn } from './suggest/texts.en';
import { useTargetsHub } from './useTargetsHub';

export const targetsArea: Area = {
  texts: [
    { ar: () => boardAr, en: () => boardEn },
    { ar: () => kpiAr, en: () => kpiEn },
    { ar: () => monthAr, en: () => monthEn },
    { ar: () => settingsAr, en: () => settingsEn },
    { ar: () => suggestAr, en: () => suggestEn },
    { ar: () => legacyAr, en: () => legacyEn },
  ],
  useHub: (ctx) => useTargetsHub(ctx),
};
