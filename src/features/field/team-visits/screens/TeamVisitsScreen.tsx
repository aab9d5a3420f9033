import { useCallback, useMemo } from 'react';

import { withQuery } from '@/core/net/paths';

import { FieldList } from '../../reading/FieldList';
import { FieldPage } from '../../reading/FieldPage';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { CompanyBar } from '../CompanyBar';
import { companyVisitsPath, windowParams } from '../companyPaths';
import { parseTeamSummary } from '../data/teamVisitsSummary';
import { useCompanyVisits } from '../data/useCompanyVisits';
import type { Opening } from '../model/choices';
import { chipWindow } from '../model/periodChips';
import { teamItems } from '../model/teamItems';
import type { VisitsItem } from '../model/visitsItem';
import { VisitsCell } from '../parts/VisitsCell';
import { useChoices } from './useChoices';

/** How a team keeps up with its visits. Those who see the company narrow it by filters, the others by chips. */
export function TeamVisitsScreen(opening: Opening) {
  const base = useBase();
  const { ctx, nav, served, level } = base;
  const { choices, onChip } = useChoices(opening);
  const company = useCompanyVisits(base);
  const { window, filters, multi, tiers } = company;

  const byChips = {
    ...windowParams(chipWindow(choices.chip, ctx.now)),
    team: choices.team,
    supervisor_id: choices.supervisor,
  };
  const path = window
    ? companyVisitsPath(filters, { now: ctx.now, multi, tiers })
    : withQuery('/field/visits', byChips);
  const read = useDailyRead(served.visits ? path : null, parseTeamSummary);
  const { section: summary, last, refresh } = read;

  const items = useMemo(
    () => teamItems(ctx, { choices, level, window, summary, last }),
    [ctx, choices, level, window, summary, last],
  );
  const draw = useCallback(
    ({ item }: { item: VisitsItem }) => <VisitsCell item={item} onOpen={nav.open} onChip={onChip} onRetry={refresh} />,
    [nav, onChip, refresh],
  );

  const bar = window && (
    <CompanyBar base={base} company={company} screen="visits" read={read} people={last?.people} reps={last?.reps} />
  );
  return (
    <FieldPage base={base} needs="visits" reads={[read]} title={ctx.t('field.team_visits')} filters={bar}>
      <FieldList ctx={ctx} reads={[read]} data={items} renderItem={draw} />
    </FieldPage>
  );
}
