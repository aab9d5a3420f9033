import type { Area } from '@/core/feature/area';

import { installTraining } from './install';
import { ar as learnerAr } from './learner/texts.ar';
import { en as learnerEn } from './learner/texts.en';
import { trainingPushLinks } from './links';
import { ar as playerAr } from './player/texts.ar';
import { en as playerEn } from './player/texts.en';
import { ar as teamAr } from './team/texts.ar';
import { en as teamEn } from './team/texts.en';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { useTrainingHub, useTrainingTodayLinks } from './useTrainingHub';

export const trainingArea: Area = {
  texts: [
    { ar: () => ar, en: () => en },
    { ar: () => learnerAr, en: () => learnerEn },
    { ar: () => playerAr, en: () => playerEn },
    { ar: () => teamAr, en: () => teamEn },
  ],
  pushLinks: trainingPushLinks,
  install: () => installTraining(),
  useHub: (ctx) => useTrainingHub(ctx),
  useTodayLinks: () => useTrainingTodayLinks(),
};
