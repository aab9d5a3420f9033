import { useCallback, useMemo } from 'react';

import { withQuery } from '@/core/net/paths';
import { Text } from '@/ui/text/Text';

import { FieldList } from '../../reading/FieldList';
import { FieldPage } from '../../reading/FieldPage';
import { errorItem } from '../../reading/stateItem';
import { useAllVisits } from '../../reading/useAllVisits';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { parseSelfSummary } from '../../reading/visitsSummary';
import { pullFlags, useFlagStore } from '../../useFlagStore';
import { windowParams } from '../companyPaths';
import { useCompanyVisits } from '../data/useCompanyVisits';
import { useRepName } from '../data/useRepName';
import { dateLabel } from '../filters/companyBar';
import type { Opening } from '../model/choices';
import { chipWindow } from '../model/periodChips';
import { personItems, type PersonInput } from '../model/personItems';
import type { VisitsItem } from '../model/visitsItem';
import { VisitsCell } from '../parts/VisitsCell';
import { useChoices } from './useChoices';

/** One person's pace and visits, day by day. Without an id they are one's own. */
export function RepVisitsScreen({ employeeId, ...opening }: Opening & { employeeId: string | null }) {
  const base = useBase();
  const { ctx, nav, served, viewer } = base;
  const { choices, onChip } = useChoices(opening);
  const { chip, filter } = choices;
  const { window, filters } = useCompanyVisits(base);
  const flags = useFlagStore();
  const name = useRepName(ctx, flags.rows, employeeId);

  const days = window ?? chipWindow(chip, ctx.now);
  const path = withQuery('/field/visits', { ...windowParams(days), employee_id: employeeId });
  const read = useDailyRead(served.visits ? path : null, parseSelfSummary);
  const { section: summary, waiting, online, refresh } = read;
  const { status, rows, incomplete, capped, refresh: walkAgain } = useAllVisits(days.from, days.to, employeeId);

  const items = useMemo(() => {
    const list: PersonInput['list'] =
      status === 'ready' ? { state: status, body: rows } : { state: waiting ? 'loading' : status };
    const built = personItems(ctx, { employeeId, chip, window, filter, summary, list, flags, viewer, served });
    // offline the banner says as much
    return capped || (incomplete && online)
      ? [errorItem('list:part', ctx.t('field.visits_incomplete')), ...built]
      : built;
  }, [
    ctx,
    employeeId,
    chip,
    window,
    filter,
    summary,
    status,
    rows,
    waiting,
    capped,
    incomplete,
    online,
    flags,
    viewer,
    served,
  ]);
  const draw = useCallback(
    ({ item }: { item: VisitsItem }) => (
      <VisitsCell
        item={item}
        onOpen={nav.open}
        onChip={onChip}
        onRetry={item.key.startsWith('list') ? walkAgain : refresh}
      />
    ),
    [nav, onChip, refresh, walkAgain],
  );
  function pull(): void {
    walkAgain();
    void pullFlags();
  }

  return (
    <FieldPage
      base={base}
      needs="visits"
      reads={[read]}
      title={employeeId ? (name ?? ctx.t('field.visits_title')) : ctx.t('field.my_pace')}
      filters={
        window && (
          <Text variant="caption" weight="semibold" className="text-ink-muted">
            {dateLabel(ctx, filters.date, 'visits')}
          </Text>
        )
      }
    >
      <FieldList ctx={ctx} reads={[read]} onRefresh={pull} data={items} renderItem={draw} />
    </FieldPage>
  );
}
