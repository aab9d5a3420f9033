/*
 * Shows the step where people are picked for the chosen course: one row for everybody, then a row
 * for each person on the board. What a row may do is decided in the people model; here a press is
 * turned into a new picked list for onChange, or into a call of onUnassign.
 */
import type { ViewContext } from '@/core/format/viewContext';

import type { TeamBoard } from '../../../data/team';
import type { Section } from '../../../kit/section';
import type { Draft } from '../model/draft';
import { everyoneVM, peopleChoices, type PersonLine, pickableIds } from '../model/people';
import { ChoiceCard, Lead, PersonChoice } from './choices';
import { Pending } from './Pending';

interface Props {
  ctx: ViewContext;
  draft: Draft;
  courseTitle: string;
  team: Section<TeamBoard>;
  /** Assignments that were withdrawn a moment ago. */
  removed: readonly string[];
  onRetry: () => void;
  onChange: (change: Partial<Draft>) => void;
  /** Without the right to withdraw it is left out. */
  onUnassign?: (person: PersonLine) => void;
}

export function PeopleStep({ ctx, draft, courseTitle, team, removed, onRetry, onChange, onUnassign }: Props) {
  const { t } = ctx;
  // The draft is not touched while the board is being read, so earlier picks show again once it is
  // ready.
  if (team.state !== 'ready') return <Pending section={team} onRetry={onRetry} />;
  const { picked, courseId } = draft;
  // everyone is null when nobody is free or more than 50 people are, and its card then disappears
  // while the single rows stay.
  const [rows, everyone] = [peopleChoices(ctx, team.body, draft), everyoneVM(ctx, team.body, draft)];
  // Sends the whole new list, because onChange replaces picked and does not add to it: with [a,
  // b], pressing a gives [b], and pressing it again gives [b, a]. Ids that are no longer free may
  // remain in the list; effectivePicked leaves them out when it counts and sends.
  const toggle = (id: string) =>
    onChange({ picked: picked.includes(id) ? picked.filter((each) => each !== id) : [...picked, id] });
  // Needs the right to withdraw, an assignment of one's own and one not yet withdrawn. The last
  // check matters as long as the board in hand still lists an assignment that has just been
  // removed.
  const actionOf = (row: PersonLine) =>
    onUnassign && row.assignmentId !== null && !removed.includes(row.assignmentId)
      ? { label: t('training.unassign'), onPress: () => onUnassign(row) }
      : null;
  return (
    <>
      {courseTitle ? <Lead text={courseTitle} /> : null}
      {everyone && (
        <ChoiceCard>
          <PersonChoice
            first
            name={everyone.label}
            meta={everyone.meta}
            picked={everyone.on}
            onPress={() => onChange({ picked: everyone.on ? [] : pickableIds(team.body, courseId) })}
          />
        </ChoiceCard>
      )}
      {rows.length > 0 && (
        <ChoiceCard>
          {rows.map((row, at) => (
            <PersonChoice
              key={row.key}
              name={row.name}
              meta={row.meta}
              initials={row.initials}
              picked={row.picked}
              pill={row.pill}
              first={at === 0}
              onPress={row.pickable ? () => toggle(row.key) : undefined}
              action={actionOf(row)}
            />
          ))}
        </ChoiceCard>
      )}
      <Lead text={t(rows.length > 0 ? 'training.cant_pick_again' : 'news.no_one_reports_to_you_yet')} />
    </>
  );
}
