import type { Area } from '@/core/feature/area';

import { ar } from './texts.ar';
import { en } from './texts.en';
import { useHrHub } from './useHrHub';

export const hrArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  useHub: (ctx) => useHrHub(ctx),
};
