import type { Area } from '@/core/feature/area';

import { ar as rulesAr } from './kit/texts.ar';
import { en as rulesEn } from './kit/texts.en';
import { teamPushLinks } from './links';
import { ar as reviewsAr } from './reviews/texts.ar';
import { en as reviewsEn } from './reviews/texts.en';
import { installTasks } from './tasks/install';
import { ar as tasksAr } from './tasks/texts.ar';
import { en as tasksEn } from './tasks/texts.en';
import { useTeamHub } from './useTeamHub';

export const teamArea: Area = {
  texts: [
    { ar: () => rulesAr, en: () => rulesEn },
    { ar: () => tasksAr, en: () => tasksEn },
    { ar: () => reviewsAr, en: () => reviewsEn },
  ],
  pushLinks: teamPushLinks,
  install: () => installTasks(),
  useHub: (ctx) => useTeamHub(ctx),
};
