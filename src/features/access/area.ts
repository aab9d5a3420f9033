import type { Area } from '@/core/feature/area';

import { tellLateChanges } from './model/tellLateChanges';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const accessArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  install: () => tellLateChanges(),
};
