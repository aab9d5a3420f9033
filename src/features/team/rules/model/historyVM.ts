import { lookUp } from '@/core/feature/lookUp';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { dateTime } from '@/core/format/when';

import type { HistoryLine } from '../../kit/HistoryBlock';
import type { RulesHistoryEntry } from '../data/parseTeamRules';

const AREA_KEYS = {
  short_leave: 'team_rules.short_title',
  standin: 'team_rules.standin_title',
  notices: 'team_rules.notices_title',
  blocked_days: 'team_rules.blocked_title',
  max_off: 'team_rules.max_title',
  design: 'team_rules.design_title',
  brand_days: 'team_rules.brand_title',
} as const;

export const historyVM = (
  ctx: ViewContext,
  history: readonly RulesHistoryEntry[],
  showCountryManager: boolean,
): HistoryLine[] =>
  history.map(({ id, area, at, actor, country_manager: manager }, place) => ({
    key: `${id}:${place}`,
    title: ctx.t(lookUp(AREA_KEYS, area) ?? 'team_rules.area_other'),
    meta: joined(run(actor, ctx.lang), showCountryManager && run(manager, ctx.lang), dateTime(ctx, at)),
  }));
