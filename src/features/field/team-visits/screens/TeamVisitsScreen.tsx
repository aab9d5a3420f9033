import { useCallback, useEffect, useMemo, useState } from 'react';

import { pick } from '@/core/format/names';
import { withQuery } from '@/core/net/paths';

import { FieldList } from '../../reading/FieldList';
import { FieldPage } from '../../reading/FieldPage';
import { parseTeamSummary } from '../../reading/teamVisitsSummary';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { usePharmacyFilters } from '../../reading/usePharmacyFilters';
import { CompanyFilterBar } from '../CompanyFilterBar';
import { companyVisitsPath, windowParams } from '../companyPaths';
import { useCompanyVisits } from '../data/useCompanyVisits';
import type { Opening } from '../model/choices';
import { chipWindow } from '../model/periodChips';
import { teamItems } from '../model/teamItems';
import type { VisitsItem } from '../model/visitsItem';
import { VisitsCell } from '../parts/VisitsCell';
import { whoOptions } from '../whoOptions';
import { useChoices } from './useChoices';

/** How a team keeps up with its visits. Those who see the company narrow it by filters, the others by chips. */
export function TeamVisitsScreen(opening: Opening) {
  const base = useBase();
  const { ctx, nav, boot, served, level } = base;
  const { choices, onChip } = useChoices(opening);
  const { window, filters, dispatch, multi, tiers } = useCompanyVisits(base);
  const [request, setRequest] = useState(0);
  const options = usePharmacyFilters(request);

  const byChips = {
    ...windowParams(chipWindow(choices.chip, ctx.now)),
    team: choices.team,
    supervisor_id: choices.supervisor,
  };
  const path = window
    ? companyVisitsPath(filters, { now: ctx.now, multi, tiers })
    : withQuery('/field/visits', byChips);
  const read = useDailyRead(served.visits ? path : null, parseTeamSummary);
  const { section: summary, last, invalid, status, refresh } = read;

  const brands = useMemo(
    () => boot?.employee.brands.map(({ id, name }) => ({ value: id, label: pick(name, ctx.lang) })) ?? [],
    [boot, ctx.lang],
  );
  useEffect(() => {
    if (invalid.length > 0) dispatch({ type: 'refused', fields: invalid, allowed: brands.map(({ value }) => value) });
    else if (status === 'not_found') dispatch({ type: 'gone' });
  }, [invalid, status, brands, dispatch]);

  const who = useMemo(() => {
    const reps = last?.reps.map(({ employee_id: id, name }) => ({ id, name })) ?? [];
    return whoOptions(ctx, { tiers, server: options.value, people: last?.people ?? new Map(), reps });
  }, [ctx, tiers, options.value, last]);
  const items = useMemo(
    () => teamItems(ctx, { choices, level, window, summary, last }),
    [ctx, choices, level, window, summary, last],
  );
  const draw = useCallback(
    ({ item }: { item: VisitsItem }) => <VisitsCell item={item} onOpen={nav.open} onChip={onChip} onRetry={refresh} />,
    [nav, onChip, refresh],
  );

  const bar = window && (
    <CompanyFilterBar
      ctx={ctx}
      screen="visits"
      filters={filters}
      dispatch={dispatch}
      brands={brands}
      who={who}
      multi={multi}
      loading={options.loading}
      onSheet={() => setRequest(request + 1)}
    />
  );
  return (
    <FieldPage base={base} needs="visits" reads={[read]} title={ctx.t('field.team_visits')} filters={bar}>
      <FieldList ctx={ctx} reads={[read]} data={items} renderItem={draw} />
    </FieldPage>
  );
}
