import { useState } from 'react';

import { appendNew } from '@/core/feature/appendNew';
import { toggled } from '@/core/feature/toggled';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';

import type { RepListGroup } from './assignmentsPort';
import { isOutOfScope, useCmReps, useRepClients, useWaiting } from './useAssignments';

export type RepTab = 'waiting' | RepListGroup;

const NOBODY: readonly string[] = [];

/** One representative's clients: those that wait, and the list itself by group and search. */
export function useRepLists(employeeId: string, enabled: boolean) {
  const [picked, setPicked] = useState<RepTab | null>(null);
  const [text, setText] = useState('');
  const query = useDebouncedValue(text).trim();
  const [selected, setSelected] = useState(NOBODY);
  const reps = useCmReps(enabled);
  const waiting = useWaiting(employeeId, enabled);
  const total = waiting.data?.pages[0]?.total ?? null;
  // once: the list must not change under the finger when its last client is decided
  if (picked === null && total !== null) setPicked(total > 0 ? 'waiting' : 'main');
  const tab = picked ?? 'main';
  const clients = useRepClients(employeeId, tab === 'waiting' ? 'main' : tab, query, enabled);
  // the sizes and the rights are the same for every group and search: they stay while the next one is on its way
  const page = clients.data?.pages[0] ?? null;
  const [head, setHead] = useState(page);
  if (page !== null && page !== head) setHead(page);

  const clear = () => setSelected(NOBODY);
  return {
    rep: reps.data?.reps.find(({ employee_id }) => employee_id === employeeId) ?? null,
    isGone: waiting.data === undefined && isOutOfScope(waiting.error),
    tab,
    /** Null while it is not known what to open with. */
    shown: picked === null && waiting.isPending ? null : tab === 'waiting' ? waiting : clients,
    /** Null while it is not known. */
    waitingTotal: total,
    waitingItems: appendNew([], waiting.data?.pages.flatMap(({ items }) => items) ?? [], ({ id }) => id),
    mayApprove: waiting.data?.pages[0]?.can_decide === true,
    clientRows: appendNew([], clients.data?.pages.flatMap(({ items }) => items) ?? [], ({ client_id }) => client_id),
    counts: head?.counts ?? null,
    mayChange: head?.canDecide === true,
    text,
    query,
    selected,
    toggle: (clientId: string) => setSelected((now) => toggled(now, clientId)),
    clear,
    // what is out of sight must not be removed with the rest
    open(next: RepTab): void {
      setPicked(next);
      clear();
    },
    search(next: string): void {
      setText(next);
      clear();
    },
  };
}

export type RepLists = ReturnType<typeof useRepLists>;
