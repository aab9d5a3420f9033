import type { Area } from '@/core/feature/area';
import { triggerBootstrapRefetch } from '@/core/sync/outbox/mutationQueue';
import { onRowDone } from '@/core/sync/outbox/rowDone';

import { DECIDE } from './data/decisionState';
import { inboxPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const inboxArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  pushLinks: inboxPushLinks,
  // the dock and the Services tile show how many still wait
  install: () => void onRowDone([DECIDE], triggerBootstrapRefetch),
};
