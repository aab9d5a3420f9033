import { ask } from '@/core/feature/ask';
import type { ViewContext } from '@/core/format/viewContext';
import { READING_MS, useDoubleTap } from '@/ui/page/useDoubleTap';

import { isolated } from '../../reading/calls';
import { useCmAssign, useDecideAll, useDecideIds } from '../data/useAssignments';
import type { RepLists } from '../data/useRepLists';
import type { WaitingView } from '../model/rows';

/** A notice with one button, for what is done. */
export const tell = (ctx: ViewContext, title: string): Promise<unknown> =>
  ask({ title, buttons: [{ key: 'ok', label: ctx.t('field.clists_ok') }] });

/** What a manager changes on one representative's lists. All but a single approval is asked about first. */
export function useRepActions(ctx: ViewContext, employeeId: string, lists: RepLists) {
  const { t } = ctx;
  const shown = lists.waitingItems.map(({ id }) => id);
  const one = useDecideIds(employeeId, shown);
  const all = useDecideAll(employeeId, shown);
  const list = useCmAssign(employeeId);
  const cancel = { key: 'cancel', label: t('field.assign_cancel'), style: 'cancel' } as const;
  const { selected, waitingTotal, rep, clear } = lists;
  const changes = [one, all, list];
  const tap = useDoubleTap();
  const begin = () => changes.forEach(({ refuse }) => refuse(null));

  async function approveAll(): Promise<void> {
    const answer = await ask({
      title: t('field.assign_approve_all_title'),
      body: t('field.assign_approve_all_body_n1', { n1: waitingTotal }),
      buttons: [{ key: 'approve', label: t('field.assign_approve') }, cancel],
    });
    if (answer !== 'approve') return;
    begin();
    await all.change('approve');
  }

  async function decide({ id, name }: WaitingView, action: 'approve' | 'remove'): Promise<void> {
    if (tap.isSecond(READING_MS)) return one.refuse(t('clientChange.moved'));
    if (action === 'remove') {
      const answer = await ask({
        title: t('field.assign_reject_title_n1', { n1: name }),
        body: t('field.assign_reject_body'),
        buttons: [{ key: 'reject', label: t('field.assign_reject'), style: 'destructive' }, cancel],
      });
      if (answer !== 'reject') return;
    }
    begin();
    await one.change({ action, ids: [id] });
    tap.moved();
  }

  async function remove(): Promise<void> {
    const answer = await ask({
      title: t('field.clists_remove_title'),
      body: t('field.clists_remove_body_n1_n2', { n1: selected.length, n2: isolated(rep?.name ?? null) ?? '' }),
      buttons: [{ key: 'remove', label: t('field.assign_remove'), style: 'destructive' }, cancel],
    });
    if (answer !== 'remove') return;
    begin();
    if ((await list.change({ clientIds: selected, action: 'remove' }))?.ok) clear();
  }

  return {
    approveAll,
    decide,
    remove,
    busy: changes.some(({ busy }) => busy),
    /** Of the last change; null when it has worked. */
    notice: changes.find(({ notice }) => notice)?.notice ?? null,
  };
}
