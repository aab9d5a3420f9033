import type { Area } from '@/core/feature/area';

import { eventsPushLinks } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { useEventsHub, useEventsTodayLinks } from './useEventsLinks';

export const eventsArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  pushLinks: eventsPushLinks,
  useHub: (ctx) => useEventsHub(ctx),
  useTodayLinks: () => useEventsTodayLinks(),
};
