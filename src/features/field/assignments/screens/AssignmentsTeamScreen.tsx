import { useCallback, useMemo } from 'react';

import type { ViewContext } from '@/core/format/viewContext';

import { assignmentsRepPath } from '../../links';
import { FieldPage } from '../../reading/FieldPage';
import { emptyItem } from '../../reading/stateItem';
import { useBase } from '../../reading/useBase';
import type { CmReps } from '../data/repLists';
import { useAssignmentTeam, useCmReps } from '../data/useAssignments';
import type { AssignmentTeam } from '../data/waiting';
import { type AssignmentItem, runOf, seeOnlyItem, stateItems } from '../model/items';
import { cmRepVMs } from '../model/rows';
import { type DrawnRow, ListBody } from '../parts/ListBody';
import { RepCell } from '../parts/rowCells';

function teamItems(ctx: ViewContext, { reps, canDecide }: CmReps, team: AssignmentTeam | undefined): AssignmentItem[] {
  if (reps.length === 0)
    return [
      emptyItem('empty', ctx.t('field.assign_empty_title'), {
        icon: 'check',
        tone: 'green',
        body: ctx.t('field.assign_empty_body'),
      }),
    ];
  const vms = cmRepVMs(ctx, reps, assignmentsRepPath, team?.reps);
  const [left, others] = [vms.filter((vm) => vm.left), vms.filter((vm) => !vm.left)];
  const note: AssignmentItem = canDecide
    ? { type: 'note', key: 'note', text: ctx.t('field.assign_team_note') }
    : seeOnlyItem(ctx);
  if (left.length === 0) return [note, ...runOf('rep', others)];
  return [
    note,
    { type: 'title', key: 't-left', text: ctx.t('field.clists_left_title') },
    ...runOf('rep', left),
    { type: 'title', key: 't-rest', text: ctx.t('field.clists_active_title') },
    ...runOf('rep', others),
  ];
}

/** The representatives with the size of their lists of clients. */
export function AssignmentsTeamScreen() {
  const base = useBase();
  const { ctx, nav, served } = base;
  const lists = useCmReps(served.visits);
  const team = useAssignmentTeam(served.visits);
  const items = useMemo(
    () => stateItems(ctx, lists) ?? (lists.data ? teamItems(ctx, lists.data, team.data) : []),
    [ctx, lists, team.data],
  );
  const drawRow = useCallback(
    (item: DrawnRow) =>
      item.type === 'rep' ? <RepCell vm={item.vm} first={item.first} last={item.last} onOpen={nav.open} /> : null,
    [nav],
  );
  return (
    <FieldPage base={base} needs="visits" title={ctx.t('field.assign_title')}>
      <ListBody items={items} drawRow={drawRow} onRetry={() => void lists.refetch()} />
    </FieldPage>
  );
}
