import type { ViewContext } from '@/core/format/viewContext';

import { useSpecialityName } from '../../clientbook/useSpecialityName';
import { assignmentsAddPath, assignmentsMovePath } from '../../links';
import { isolated } from '../../reading/calls';
import { FieldPage } from '../../reading/FieldPage';
import { emptyItem } from '../../reading/stateItem';
import { useBase } from '../../reading/useBase';
import { type RepLists, useRepLists } from '../data/useRepLists';
import { type AssignmentItem, pageItems, runOf, stateItems } from '../model/items';
import { clientRowVM, itemVM } from '../model/rows';
import { type DrawnRow, ListBody } from '../parts/ListBody';
import { RepControls } from '../parts/RepControls';
import { ClientCell, WaitingCell } from '../parts/rowCells';
import { useRepActions } from './useRepActions';

function itemsOf(ctx: ViewContext, lists: RepLists, specialityName: (code: string) => string): AssignmentItem[] {
  const { shown, tab, waitingItems, clientRows, query } = lists;
  const state = stateItems(ctx, shown ?? { error: null, data: undefined });
  if (state || !shown) return state ?? [];
  const rows: AssignmentItem[] =
    tab === 'waiting'
      ? runOf(
          'waiting',
          waitingItems.map((item) => itemVM(ctx, item)),
        )
      : runOf(
          'client',
          clientRows.map((row) => clientRowVM(ctx, row, specialityName)),
        );
  if (rows.length > 0) return [...rows, ...pageItems(ctx, shown)];
  if (tab === 'waiting')
    return [emptyItem('none', ctx.t('field.assign_all_approved'), { icon: 'check', tone: 'green' })];
  return [emptyItem('none', ctx.t(query ? 'field.clists_none_found' : 'field.clists_none'), { icon: 'person' })];
}

/** What waits for one representative's list of clients, and the list itself. */
export function AssignmentsRepScreen({ employeeId }: { employeeId: string }) {
  const base = useBase();
  const { ctx, nav, served } = base;
  const { t } = ctx;
  const specialityName = useSpecialityName();
  const lists = useRepLists(employeeId, served.visits);
  const actions = useRepActions(ctx, employeeId, lists);
  const { shown, selected, mayChange, mayApprove } = lists;
  const decide = mayApprove
    ? {
        approve: t('field.assign_approve'),
        reject: t('field.assign_reject'),
        busy: actions.busy,
        onDecide: actions.decide,
      }
    : null;

  function drawRow(item: DrawnRow) {
    const { first, last } = item;
    if (item.type === 'waiting') return <WaitingCell vm={item.vm} decide={decide} first={first} last={last} />;
    if (item.type !== 'client') return null;
    return (
      <ClientCell
        vm={item.vm}
        first={first}
        last={last}
        selectable={mayChange}
        selected={selected.includes(item.vm.clientId)}
        onToggle={lists.toggle}
      />
    );
  }
  function readOn(): void {
    if (shown?.hasNextPage && !shown.isFetching && !shown.isError) void shown.fetchNextPage();
  }
  const retry = () => void (shown?.isFetchNextPageError ? shown.fetchNextPage() : shown?.refetch());
  return (
    <FieldPage
      base={base}
      needs="visits"
      title={isolated(lists.rep?.name ?? null) ?? t('field.assign_title')}
      filters={
        !lists.isGone && (
          <RepControls
            ctx={ctx}
            lists={lists}
            busy={actions.busy}
            notice={actions.notice}
            onApproveAll={() => void actions.approveAll()}
            onRemove={() => void actions.remove()}
            onAdd={() => nav.open(assignmentsAddPath(employeeId))}
            onMove={() => nav.open(assignmentsMovePath(employeeId))}
          />
        )
      }
    >
      <ListBody
        key={`${lists.tab}/${lists.query}`}
        items={itemsOf(ctx, lists, specialityName)}
        drawRow={drawRow}
        onRetry={retry}
        onEndReached={readOn}
      />
    </FieldPage>
  );
}
