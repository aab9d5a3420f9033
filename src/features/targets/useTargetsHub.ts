/*
 * Offers the hub its sales rows for targets: the viewer's own, the overview by brand and the team
 * settings. The link targets come from useSalesEntryLinks, and each service passes through item
 * before it becomes part of the offer.
 */
import { useMemo } from 'react';

import { type HubOffer, item } from '@/core/feature/area';
import type { ViewContext } from '@/core/format/viewContext';
import { useSalesEntryLinks } from '@/features/sales/useSalesEntryLinks';

export function useTargetsHub(ctx: ViewContext): HubOffer {
  const { targets, targetsOverview, teamSettings } = useSalesEntryLinks();
  return useMemo(() => {
    // The literal types from as const are kept for item, and flatMap joins its results into one
    // flat list.
    const sales = (
      [
        { key: 'targets', title: 'services.my_targets', icon: 'flag', tone: 'green', target: targets },
        {
          key: 'targets_overview',
          title: 'team_targets.hub_overview',
          icon: 'chart',
          tone: 'blue',
          target: targetsOverview,
        },
        { key: 'team_settings', title: 'team_settings.title', icon: 'sliders', tone: 'stone', target: teamSettings },
      ] as const
    ).flatMap((service) => item(ctx, service));
    return { rows: { sales } };
  }, [ctx, targets, targetsOverview, teamSettings]);
}
