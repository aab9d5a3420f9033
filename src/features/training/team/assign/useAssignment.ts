/*
 * Holds the draft of one visit and carries out its two requests, assigning and withdrawing. Both
 * go through send and then through failed, which sets or clears the message on show. A finished
 * assignment is also handed to setAssigned, so that the board can tell of it later.
 */
import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { recordOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import { assignCourse, managerErrorKey, unassignCourse } from '../../data/actions';
import type { SendOutcome } from '../../data/send';
import type { TeamBoard } from '../../data/team';
import { setAssigned } from '../model/assignedMessage';
import { useManagerChange } from '../screens/useManagerChange';
import { type Draft, newDraft } from './model/draft';
import { type PersonLine, unassignTitle } from './model/people';
import { payloadOf } from './model/steps';

/** The choices of one visit to the flow, and what is sent of them. */
export function useAssignment(courseId: string | null) {
  // courseId counts only on the first render; a later value does not reset the draft.
  const [draft, setDraft] = useState(() => newDraft(courseId));
  const [removed, setRemoved] = useState<readonly string[]>([]);
  const [failure, setFailure] = useState<TextKey | null>(null);
  const [isQueued, setIsQueued] = useState(false);
  const { busy, change: send } = useManagerChange();

  function change(part: Partial<Draft>): void {
    // An error speaks of the choices as they were sent, so any edit takes it away.
    setFailure(null);
    // Merges into the latest draft, so two changes before the next render both survive.
    setDraft((before) => ({ ...before, ...part }));
  }

  // True if there is an error to show. Any other outcome, a waiting one included, clears the old
  // message and gives false. The specific key from the outcome's fields goes before the general
  // one in other.
  function failed(outcome: SendOutcome, other: TextKey): boolean {
    const key = outcome.kind === 'failed' ? (managerErrorKey(outcome.fields) ?? other) : null;
    setFailure(key);
    return key !== null;
  }

  /** Whether the course is assigned. One that waits on the phone says so first. */
  async function assign(ctx: ViewContext, team: TeamBoard | null): Promise<boolean> {
    const payload = payloadOf(ctx, draft, team);
    // Without a payload nothing is sent, and the result is false with no message.
    const outcome = payload && (await send((outbox) => assignCourse(outbox, payload)));
    if (!outcome || failed(outcome, 'training.assign_failed')) return false;
    if (outcome.kind !== 'done') {
      setIsQueued(true);
      return false;
    }
    // people who got the course meanwhile are passed over
    const { assigned } = recordOf(outcome.data);
    // The server's count wins: if 10 were sent and it reports 8, the message says 8. A reported 0
    // is kept as well; only a missing number falls back to the count sent.
    const people = typeof assigned === 'number' ? assigned : payload.employeeIds.length;
    setAssigned({ people, dueOn: payload.dueOn });
    return true;
  }

  async function unassign(ctx: ViewContext, { assignmentId, name }: PersonLine, course: BilingualName | null) {
    // Null for people who are free or done and for assignments given by others.
    if (assignmentId === null) return;
    const { t } = ctx;
    const answer = await ask({
      title: unassignTitle(ctx, name, course),
      buttons: [
        { key: 'yes', label: t('training.unassign'), style: 'destructive' },
        { key: 'no', label: t('common.cancel'), style: 'cancel' },
      ],
    });
    const outcome = answer === 'yes' && (await send((outbox) => unassignCourse(outbox, assignmentId)));
    // A withdrawal that is still waiting counts as removed too, since only a failure keeps the id
    // out.
    if (outcome && !failed(outcome, 'training.unassign_failed')) setRemoved((all) => [...all, assignmentId]);
  }

  return { draft, change, removed, failure, isQueued, busy, assign, unassign };
}
