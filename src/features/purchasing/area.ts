import type { Area } from '@/core/feature/area';

import { usePurchasingHub } from './hub';
import { purchasingPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const purchasingArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  pushLinks: purchasingPushLinks,
  useHub: (ctx) => usePurchasingHub(ctx),
};
