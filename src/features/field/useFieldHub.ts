import { useMemo } from 'react';

import { type HubOffer, item } from '@/core/feature/area';
import type { ViewContext } from '@/core/format/viewContext';
import { useAuthStore } from '@/core/session/sessionStore';

import {
  BONUS_PATH,
  CALLS_PATH,
  CLIENTS_PATH,
  FIELD_HOME_PATH,
  PLAN_PATH,
  ROSTER_PATH,
  TEAM_OVERVIEW_PATH,
  VISIT_LOG_PATH,
} from './links';
import { fieldEntryLinks } from './reading/fieldEntryLinks';
import { isManager } from './reading/fieldViewer';
import { type FieldContext, useFieldContext } from './useFieldContext';

const BONUS_RIGHTS = ['bonus_view', 'bonus_edit', 'bonus_approve', 'bonus_stock_view'] as const;
const useHasBonus = (): boolean =>
  useAuthStore(({ permissions }) => BONUS_RIGHTS.some((right) => permissions?.[right] === true));

function offerOf(ctx: ViewContext, context: FieldContext, hasBonus: boolean): HubOffer {
  if (context.gated) return {};
  const links = fieldEntryLinks(context.served, context.viewer);
  const forManager = (path: string) => (isManager(context.viewer) ? path : null);
  const row = (service: Omit<Parameters<typeof item>[1], 'tone'>) => item(ctx, { tone: 'blue', crm: true, ...service });
  return {
    rows: {
      field: [
        ...row({ key: 'my_clients', title: 'clientList.title', icon: 'users', target: CLIENTS_PATH }),
        ...row({ key: 'field_home', title: 'home.title', icon: 'target', target: FIELD_HOME_PATH }),
        ...row({ key: 'calls', title: 'call.hub', icon: 'pin', target: CALLS_PATH }),
        ...row({ key: 'visit_plan', title: 'plan.title', icon: 'cal', target: PLAN_PATH }),
        ...row({ key: 'visit_log', title: 'visits.log', icon: 'clipboard', target: VISIT_LOG_PATH }),
        ...row({ key: 'bonus', title: 'bonusApp.title', icon: 'box', target: hasBonus ? BONUS_PATH : null }),
        ...row({ key: 'my_visits', title: 'myVisits.title', icon: 'pin', target: links.myVisits }),
        ...row({ key: 'my_pace', title: 'field.my_pace', icon: 'target', target: links.myPace }),
        ...row({ key: 'my_pharmacies', title: 'field.my_pharmacies', icon: 'store', target: links.myPharmacies }),
        ...row({ key: 'opportunities', title: 'field.opportunities', icon: 'spark', target: links.opportunities }),
      ],
      my_team: [
        ...row({
          key: 'daily_report',
          title: 'field.daily_report_title',
          icon: 'clipboard',
          target: links.dailyReport,
        }),
        ...row({ key: 'team_roster', title: 'roster.title', icon: 'users', target: forManager(ROSTER_PATH) }),
        ...row({
          key: 'team_overview',
          title: 'roster.overview',
          icon: 'target',
          target: forManager(TEAM_OVERVIEW_PATH),
        }),
        ...row({ key: 'team_visits', title: 'field.team_visits', icon: 'users', target: links.teamVisits }),
        ...row({
          key: 'client_search',
          title: 'field.client_search_title',
          icon: 'search',
          target: links.clientSearch,
        }),
        ...row({ key: 'team_pharmacies', title: 'field.team_pharmacies', icon: 'store', target: links.teamPharmacies }),
      ],
    },
  };
}

/** The field's rows in Services. */
export function useFieldHub(ctx: ViewContext): HubOffer {
  const context = useFieldContext();
  const hasBonus = useHasBonus();
  return useMemo(() => offerOf(ctx, context, hasBonus), [ctx, context, hasBonus]);
}
