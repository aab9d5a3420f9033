import type { Area } from '@/core/feature/area';

import { ar } from './texts.ar';
import { en } from './texts.en';
import { useSocialHub } from './useSocialHub';

export const socialArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  useHub: (ctx) => useSocialHub(ctx),
};
