import type { Area } from '@/core/feature/area';

import { trainingPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const trainingArea: Area = {
  texts: [{ ar, en }],
  pushLinks: trainingPushLinks,
};
