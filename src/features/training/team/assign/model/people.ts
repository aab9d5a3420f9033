import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import type { PillRecord } from '@/ui/status/Pill';

import type { TeamBoard, TeamPerson } from '../../../data/team';
import { runOf } from '../../../kit/words';
import { personName } from '../../model/figures';
import type { Draft } from './draft';

/** The most people that are assigned at a time. */
export const PEOPLE_MAX = 50;

/** How a person stands to the chosen course. */
export type Standing =
  | { readonly kind: 'done' }
  | { readonly kind: 'free' }
  | { readonly kind: 'assigned'; readonly assignmentId: string; readonly dueOn: string | null; readonly mine: boolean };

/** `person`: from the board of that course, so that the progress is the course's. */
function standingOf(person: TeamPerson, courseId: string | null): Standing {
  const given = person.assignments.find(
    ({ course_id: id, status }) => id === courseId && (status === 'active' || status === 'done'),
  );
  if (given?.status === 'done' || person.progress_pct === 100) return { kind: 'done' };
  if (!given) return { kind: 'free' };
  const { assignment_id: assignmentId, due_on: dueOn, assigned_by_me: mine } = given;
  return { kind: 'assigned', assignmentId, dueOn, mine };
}

function standingPill(ctx: ViewContext, standing: Standing): { pill: PillRecord | null; meta: string | null } {
  const { t } = ctx;
  if (standing.kind === 'free') return { pill: null, meta: null };
  if (standing.kind === 'done')
    return { pill: { tone: 'green', label: t('training.done'), icon: 'check' }, meta: null };
  const date = dayMonth(ctx, standing.dueOn);
  const meta = date && t(standing.mine ? 'training.you_assigned_due' : 'training.assigned_due', { date });
  return { pill: { tone: 'blue', label: t('training.assigned'), icon: 'clock' }, meta };
}

type Choice = Pick<Draft, 'courseId' | 'picked'>;

export const pickableIds = ({ people }: TeamBoard, courseId: string | null): readonly string[] =>
  people.flatMap((person) => (standingOf(person, courseId).kind === 'free' ? [person.employee.employee_id] : []));

/** Whom the course goes to: somebody may have got it from another manager since. */
export function effectivePicked({ courseId, picked }: Choice, team: TeamBoard | null): readonly string[] {
  const chosen = new Set(picked);
  return team ? pickableIds(team, courseId).filter((id) => chosen.has(id)) : [];
}

export function peopleChoices(ctx: ViewContext, { people }: TeamBoard, { courseId, picked }: Choice) {
  const chosen = new Set(picked);
  return people.map((person) => {
    const { employee } = person;
    const standing = standingOf(person, courseId);
    const pickable = standing.kind === 'free';
    return {
      key: employee.employee_id,
      ...personName(ctx, employee),
      ...standingPill(ctx, standing),
      pickable,
      picked: pickable && chosen.has(employee.employee_id),
      /** Only one's own assignment can be withdrawn. */
      assignmentId: standing.kind === 'assigned' && standing.mine ? standing.assignmentId : null,
    };
  });
}
export type PersonLine = ReturnType<typeof peopleChoices>[number];

/** The row that picks everybody at once. Null when there is nobody to pick, or more than can be sent. */
export function everyoneVM(ctx: ViewContext, team: TeamBoard, { courseId, picked }: Choice) {
  const free = pickableIds(team, courseId);
  if (free.length === 0 || free.length > PEOPLE_MAX) return null;
  const chosen = new Set(picked);
  return {
    label: ctx.t('training.everyone_not_assigned'),
    meta: counted(ctx, 'training.n_people', free.length),
    on: free.every((id) => chosen.has(id)),
  };
}

export const unassignTitle = (ctx: ViewContext, name: string, course: Parameters<typeof runOf>[1]): string =>
  ctx.t('training.unassign_title', { name, course: runOf(ctx, course) });
