import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { compareNames } from '@/core/format/compareNames';
import { num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { Segmented } from '@/ui/form/Segmented';

import { isolated } from '../../reading/calls';
import { FieldPage } from '../../reading/FieldPage';
import { useBase } from '../../reading/useBase';
import type { ListMove } from '../data/assignmentsPort';
import type { CmRep } from '../data/repLists';
import { useCmMove, useCmReps } from '../data/useAssignments';
import { type AssignmentItem, runOf, seeOnlyItem, stateItems } from '../model/items';
import { clientsIn, moveConfirmText, moveResultText } from '../model/rows';
import { ActionButton } from '../parts/ActionButton';
import { type DrawnRow, ListBody } from '../parts/ListBody';
import { TargetCell } from '../parts/rowCells';
import { tell } from './useRepActions';

/** Whoever has left gets no clients. */
function targetItems(ctx: ViewContext, reps: readonly CmRep[], from: string): AssignmentItem[] {
  const compare = compareNames(ctx.lang);
  const targets = reps
    .filter(({ employee_id, left }) => employee_id !== from && !left)
    .toSorted((a, b) => compare(a.name ?? '', b.name ?? ''))
    .map(({ employee_id: id, name, team, main, total }) => ({
      key: id,
      employeeId: id,
      name: isolated(name) ?? ctx.t('field.assign_unnamed'),
      meta: joined(isolated(team), ctx.t('field.clists_counts_n1_n2', { n1: num(ctx, main), n2: num(ctx, total) })),
    }));
  return [{ type: 'title', key: 'to', text: ctx.t('field.clists_move_to') }, ...runOf('target', targets)];
}

/** Hands a representative's list of clients, or its main group, to somebody else. */
export function AssignmentsMoveScreen({ employeeId }: { employeeId: string }) {
  const base = useBase();
  const { ctx, nav, served } = base;
  const { t } = ctx;
  const reps = useCmReps(served.visits);
  const { busy, notice, change } = useCmMove();
  const [target, setTarget] = useState<string | null>(null);
  const [mode, setMode] = useState<ListMove['mode']>('main');
  const [keepSource, setKeepSource] = useState(false);
  const isRefused = reps.data?.canDecide === false;
  const find = (id: string | null) => reps.data?.reps.find(({ employee_id }) => employee_id === id);
  const [from, to] = [find(employeeId), find(target)];

  async function confirm(): Promise<void> {
    if (!from || !to) return;
    const answer = await ask({
      title: t(keepSource ? 'field.clists_copy_title' : 'field.clists_move_title'),
      body: moveConfirmText(ctx, { mode, keepSource }, from, to),
      buttons: [
        { key: 'go', label: t(keepSource ? 'field.clists_copy' : 'field.clists_move_do') },
        { key: 'cancel', label: t('field.assign_cancel'), style: 'cancel' },
      ],
    });
    if (answer !== 'go') return;
    const outcome = await change({ from: from.employee_id, to: to.employee_id, mode, keepSource });
    if (!outcome?.ok) return;
    if (outcome.result) await tell(ctx, moveResultText(ctx, outcome.result, to));
    nav.back();
  }
  const drawRow = (item: DrawnRow) =>
    item.type === 'target' ? (
      <TargetCell
        vm={item.vm}
        first={item.first}
        last={item.last}
        selected={target === item.vm.employeeId}
        onPress={() => setTarget(item.vm.employeeId)}
      />
    ) : null;
  return (
    <FieldPage
      base={base}
      needs="visits"
      title={isolated(from?.name ?? null) ?? t('field.clists_move')}
      filters={
        !isRefused && (
          <>
            <Segmented
              segments={(['main', 'all'] as const).map((value) => ({
                value,
                label: t(`field.clists_mode_${value}`),
                count: from ? clientsIn(from, value) : null,
                selected: value === mode,
              }))}
              onSelect={setMode}
            />
            <Segmented
              segments={(['move', 'copy'] as const).map((value) => ({
                value,
                label: t(`field.clists_how_${value}`),
                selected: (value === 'copy') === keepSource,
              }))}
              onSelect={(how) => setKeepSource(how === 'copy')}
            />
            <ActionButton
              kind="primary"
              label={t(keepSource ? 'field.clists_copy' : 'field.clists_move_do')}
              disabled={!from || !to || busy}
              onPress={() => void confirm()}
            />
            {notice && <ErrorLine text={notice} />}
          </>
        )
      }
    >
      <ListBody
        items={
          isRefused
            ? [seeOnlyItem(ctx)]
            : (stateItems(ctx, reps) ?? targetItems(ctx, reps.data?.reps ?? [], employeeId))
        }
        drawRow={drawRow}
        onRetry={() => void reps.refetch()}
      />
    </FieldPage>
  );
}
