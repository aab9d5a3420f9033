import type { Area } from '@/core/feature/area';

import { payrollPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const payrollArea: Area = {
  texts: [{ ar, en }],
  pushLinks: payrollPushLinks,
};
