/*
 * Shows the step that sets the due date and the optional note, and sums up the assignment below
 * them. Every edit leaves through onChange as a partial draft, and the summary is worked out anew
 * from the draft that comes back.
 */
import { View } from 'react-native';

import type { BilingualName } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import { Chips } from '@/ui/form/Chips';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';
import { SectionTitle } from '@/ui/list/SectionTitle';

import { NOTE_MAX } from '../../../data/actions';
import type { TeamBoard } from '../../../data/team';
import { type Draft, dueBounds, dueChips } from '../model/draft';
import { summaryVM } from '../model/steps';
import { ChoiceCard, PersonChoice } from './choices';

interface Props {
  ctx: ViewContext;
  draft: Draft;
  course: BilingualName | null;
  team: TeamBoard | null;
  onChange: (change: Partial<Draft>) => void;
}

/**
 * Noon UTC falls on the same calendar day from UTC-12 to UTC+11. Midnight would not:
 * 2026-03-05T00:00:00Z is still the evening of 4 March in New York.
 */
const noonOf = (day: string) => `${day}T12:00:00Z`;

/**
 * Choosing another chip changes only due, so a date entered under "another_date" is still there
 * when the manager returns to it.
 */
export function DueStep({ ctx, draft, course, team, onChange }: Props) {
  const { t } = ctx;
  // Taken from today on each render, as in validDue. A date picked for tomorrow falls below min
  // once midnight has passed, and the payload is then refused.
  const { min, max } = dueBounds(ctx);
  // Built from the picks that are still free. When none are left, people is null and the second
  // summary row is left out.
  const summary = summaryVM(ctx, draft, team, course);
  return (
    <>
      <FormField label={t('training.complete_by')}>
        <Chips
          a11yLabel={t('training.complete_by')}
          chips={dueChips(ctx, draft)}
          onSelect={(due) => onChange({ due })}
        />
      </FormField>
      {draft.due === 'another_date' && (
        <DateField
          inline
          label={t('training.another_date')}
          value={draft.otherDate}
          display={dayMonth(ctx, draft.otherDate)}
          minimumDate={noonOf(min)}
          maximumDate={noonOf(max)}
          onChange={(otherDate) => onChange({ otherDate })}
        />
      )}
      <FormField label={t('training.note')} optional={t('common.optional')}>
        <TextArea
          label={t('training.note')}
          value={draft.note}
          // the field lets one more in
          maxLength={NOTE_MAX - 1}
          onChange={(note) => onChange({ note })}
        />
      </FormField>
      <View>
        <SectionTitle title={t('training.summary')} />
        <ChoiceCard>
          <PersonChoice first name={summary.course} meta={summary.due} />
          {summary.people && <PersonChoice first={false} name={summary.people} meta={summary.names} />}
        </ChoiceCard>
      </View>
    </>
  );
}
