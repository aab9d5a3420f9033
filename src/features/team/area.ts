import type { Area } from '@/core/feature/area';

import { teamPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const teamArea: Area = {
  texts: [{ ar, en }],
  pushLinks: teamPushLinks,
};
