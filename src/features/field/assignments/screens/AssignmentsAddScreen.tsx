import { useState } from 'react';

import { toggled } from '@/core/feature/toggled';
import type { ViewContext } from '@/core/format/viewContext';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { SearchField } from '@/ui/form/SearchField';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';

import { FieldPage } from '../../reading/FieldPage';
import { emptyItem } from '../../reading/stateItem';
import { useBase } from '../../reading/useBase';
import { searchable } from '../data/assignmentsPort';
import { useClientSearch, useCmAssign, useCmReps } from '../data/useAssignments';
import { type AssignmentItem, runOf, seeOnlyItem, stateItems } from '../model/items';
import { hitVM } from '../model/rows';
import { ActionButton } from '../parts/ActionButton';
import { type DrawnRow, ListBody } from '../parts/ListBody';
import { HitCell } from '../parts/rowCells';
import { tell } from './useRepActions';

function itemsOf(ctx: ViewContext, query: string, hits: ReturnType<typeof useClientSearch>): AssignmentItem[] {
  if (!searchable(query)) return [{ type: 'note', key: 'hint', text: ctx.t('field.clists_search_hint') }];
  const state = stateItems(ctx, hits);
  if (state) return state;
  const rows = (hits.data ?? []).map((hit) => hitVM(ctx, hit));
  return rows.length > 0
    ? runOf('hit', rows)
    : [emptyItem('none', ctx.t('field.client_no_results'), { icon: 'person' })];
}

/** Adds clients to a representative's list. What is ticked stays so while another name is searched. */
export function AssignmentsAddScreen({ employeeId }: { employeeId: string }) {
  const base = useBase();
  const { ctx, nav, served } = base;
  const { t } = ctx;
  const [text, setText] = useState('');
  const query = useDebouncedValue(text);
  const [ticked, setTicked] = useState<readonly string[]>([]);
  const isRefused = useCmReps(served.visits).data?.canDecide === false;
  const hits = useClientSearch(query, served.visits && !isRefused);
  const { busy, notice, change } = useCmAssign(employeeId);

  async function add(): Promise<void> {
    if (!(await change({ clientIds: ticked, action: 'add' }))?.ok) return;
    await tell(ctx, t('field.clists_added_n1', { n1: ticked.length }));
    nav.back();
  }
  const drawRow = (item: DrawnRow) =>
    item.type === 'hit' ? (
      <HitCell
        vm={item.vm}
        first={item.first}
        last={item.last}
        selected={ticked.includes(item.vm.clientId)}
        onToggle={(id) => setTicked((now) => toggled(now, id))}
      />
    ) : null;
  return (
    <FieldPage
      base={base}
      needs="visits"
      title={t('field.clists_add')}
      filters={
        !isRefused && (
          <>
            <SearchField placeholder={t('field.clists_search_all')} value={text} onChange={setText} />
            <ActionButton
              kind="primary"
              icon="plus"
              label={t('field.clists_add_n1', { n1: ticked.length })}
              disabled={ticked.length === 0 || busy}
              onPress={() => void add()}
            />
            {notice && <ErrorLine text={notice} />}
          </>
        )
      }
    >
      <ListBody
        items={isRefused ? [seeOnlyItem(ctx)] : itemsOf(ctx, query, hits)}
        drawRow={drawRow}
        onRetry={() => void hits.refetch()}
      />
    </FieldPage>
  );
}
