import { useMemo } from 'react';

import { type HubOffer, item } from '@/core/feature/area';
import type { ViewContext } from '@/core/format/viewContext';

import { fieldEntryLinks } from './reading/fieldEntryLinks';
import { type FieldContext, useFieldContext } from './useFieldContext';

function offerOf(ctx: ViewContext, context: FieldContext): HubOffer {
  if (context.gated) return {};
  const links = fieldEntryLinks(context.served, context.viewer);
  const row = (service: Omit<Parameters<typeof item>[1], 'tone'>) => item(ctx, { tone: 'blue', crm: true, ...service });
  return {
    rows: {
      field: [
        ...row({ key: 'my_visits', title: 'myVisits.title', icon: 'pin', target: links.myVisits }),
        ...row({ key: 'my_pharmacies', title: 'field.my_pharmacies', icon: 'store', target: links.myPharmacies }),
        ...row({ key: 'opportunities', title: 'field.opportunities', icon: 'spark', target: links.opportunities }),
      ],
      my_team: [
        ...row({ key: 'team_visits', title: 'field.team_visits', icon: 'users', target: links.teamVisits }),
        ...row({ key: 'team_pharmacies', title: 'field.team_pharmacies', icon: 'store', target: links.teamPharmacies }),
      ],
    },
  };
}

/** The field's rows in Services. */
export function useFieldHub(ctx: ViewContext): HubOffer {
  const context = useFieldContext();
  return useMemo(() => offerOf(ctx, context), [ctx, context]);
}
