import { realReadPorts } from '@/core/feature/readPorts';
import { demandList } from '@/core/feature/repeat';
import { stripIsolates } from '@/core/format/bidi';
import { withQuery } from '@/core/net/paths';

import { type DueChip, dueDateFor } from '../data/due';
import { boardWrite } from '../data/foundersWrite';
import { readMyself } from '../data/me';
import { type AssigneeHint, type FoundersAssignees, type FoundersPerson, personById, suggestAssignee } from './people';
import { type AssigneeKind, parseTask } from './task';

/** What a new task begins with. */
export interface TaskPrefill {
  readonly title: string;
  readonly sourceAlertId?: string;
  readonly due?: DueChip;
  readonly assigneeEmployeeId?: string;
  /** Counts only without an employee. */
  readonly assigneeHint?: AssigneeHint;
}

export interface NewTask {
  readonly title: string;
  readonly kind: AssigneeKind;
  readonly person: FoundersPerson | null;
  readonly brand: string | null;
  readonly due: DueChip;
  readonly pickedDay: string | null;
  readonly pushReminder: boolean;
  readonly ownerSummary: boolean;
}

export const firstForm = ({ title, due = 'today' }: TaskPrefill): NewTask => ({
  title: stripIsolates(title),
  kind: 'person',
  person: null,
  brand: null,
  due,
  pickedDay: null,
  pushReminder: true,
  ownerSummary: true,
});

interface Proposal {
  readonly person: FoundersPerson | null;
  /** The alert names somebody who cannot be given tasks. */
  readonly isUnknown: boolean;
  /** Nobody fits, so the user has to choose. */
  readonly mustChoose: boolean;
}

/** Who the task is for, as far as its beginning says; null when it says nothing. */
export function proposalFor(prefill: TaskPrefill, assignees: FoundersAssignees): Proposal | null {
  const { assigneeEmployeeId: id, assigneeHint: hint } = prefill;
  if (id) {
    const person = personById(assignees, id);
    return { person, isUnknown: !person, mustChoose: false };
  }
  if (!hint) return null;
  const person = suggestAssignee(assignees.people, hint);
  return { person, isUnknown: false, mustChoose: !person };
}

/** Null while something is missing. The day is worked out when it is sent: the sheet can stay open over midnight. */
export function taskBody(form: NewTask, prefill: TaskPrefill, now: number) {
  const { kind, person, brand } = form;
  const title = form.title.trim();
  const due = dueDateFor(form.due, now, form.pickedDay);
  const isAssigned = kind === 'person' ? person : kind === 'brand_team' ? brand : true;
  if (!title || !due || !isAssigned) return null;
  return {
    title,
    ...(prefill.sourceAlertId && { source_alert_id: prefill.sourceAlertId }),
    assignee_kind: kind,
    ...(kind === 'person' && person && { assignee_employee_id: person.employee_id }),
    ...(kind === 'brand_team' && brand && { assignee_brand_id: brand }),
    due_date: due,
    push_reminder: form.pushReminder,
    owner_summary: form.ownerSummary,
  };
}

type TaskBody = NonNullable<ReturnType<typeof taskBody>>;

const API = '/founders/tasks';

/** They do not tell when they were made, and nobody wants an equal one beside one that is open. */
export const createTask = (body: TaskBody) =>
  boardWrite(
    API,
    body,
    {
      about: body.source_alert_id ?? '',
      says: {
        title: body.title,
        due_date: body.due_date,
        source_alert_id: body.source_alert_id,
        assignee: {
          kind: body.assignee_kind,
          employee_id: body.assignee_employee_id,
          brand_id: body.assignee_brand_id,
        },
      },
      async list() {
        const [page, { names }] = await Promise.all([
          realReadPorts.request('GET', withQuery(API, { seg: 'open', who: 'everyone' })),
          readMyself(),
        ]);
        return demandList(page, 'tasks').filter(({ created_by_name: by }) => !by || names.some((name) => name === by));
      },
      time: 'any',
      by: 'me',
    },
    parseTask,
  );
