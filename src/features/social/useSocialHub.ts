import { useMemo } from 'react';

import { type HubOffer, item } from '@/core/feature/area';
import { usePathContext } from '@/core/feature/usePathRead';
import type { ViewContext } from '@/core/format/viewContext';

import { realSocialSource } from './data/socialSource';
import { socialEntryPath } from './links';

export function useSocialHub(ctx: ViewContext): HubOffer {
  const context = usePathContext(realSocialSource);
  const target = socialEntryPath(!context.gated && context.served);
  return useMemo(
    () => ({
      rows: { company: item(ctx, { key: 'social', title: 'social.title', icon: 'mega', tone: 'blue', target }) },
    }),
    [ctx, target],
  );
}
