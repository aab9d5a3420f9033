/*
 * Draws the inputs that the chosen kind of request needs, in the order of its field list.
 * `KindFields` makes one `KindInput` for each field, which adds the label and the error, and
 * `Control` picks the input that fits. The draft belongs to the parent: every input shows a value
 * from it and reports a change through `onChange`. The only state kept here is whether the month
 * sheet is open.
 */
import { useState } from 'react';

import { dateRange } from '@/core/format/days';
import { monthYear } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { AmountField } from '@/ui/form/AmountField';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';
import { OptionSheet } from '@/ui/sheet/OptionSheet';

import type { ErrorsView } from '../../data/formErrors';
import { PickField } from '../../parts/PickField';
import { fieldsOf, lastDayBounds, startMonthOptions, type TeamRequestDraft } from '../data/teamRequest';
import { type KindField, OCCASION_MAX, TITLE_MAX } from '../limits';
import { monthOptions } from '../model/teamFormVM';

export interface FieldsProps {
  ctx: ViewContext;
  draft: TeamRequestDraft;
  errors: ErrorsView;
  /**
   * Gets only the property that changed; the parent has to merge it into the draft.
   */
  onChange: (change: Partial<TeamRequestDraft>) => void;
}

/** What the chosen kind asks for. */
export const KindFields = (props: FieldsProps) =>
  fieldsOf(props.draft.kind).map((field) => <KindInput key={field} field={field} {...props} />);

/**
 * `form` is what remains, the draft and `onChange`, and goes on to the control untouched.
 */
function KindInput({ field, ctx, errors, ...form }: FieldsProps & { field: KindField }) {
  const { t } = ctx;
  const label = t(`team_request.${field}`);
  // Keyed by the server's field names, which are also the ends of the label keys. Undefined when
  // the field has no fault.
  const error = errors.byField[field];
  return (
    <FormField label={label} required={t('common.required')} error={error}>
      <Control field={field} ctx={ctx} label={label} invalid={Boolean(error)} {...form} />
    </FormField>
  );
}

interface ControlProps extends Omit<FieldsProps, 'errors'> {
  field: KindField;
  label: string;
  invalid: boolean;
}

/**
 * `input` is left with `label` and `invalid`, which every control takes in the same way.
 */
function Control({ field, ctx, draft, onChange, ...input }: ControlProps) {
  // Covers each `KindField`. The draft names its properties differently, so every case ties a
  // field to its own: `amount_iqd` to `amountDigits`, for one.
  switch (field) {
    case 'occasion':
      return (
        <TextLine
          {...input}
          value={draft.occasion}
          maxLength={OCCASION_MAX}
          onChange={(occasion) => onChange({ occasion })}
        />
      );
    case 'new_title':
      return (
        <TextLine
          {...input}
          value={draft.newTitle}
          maxLength={TITLE_MAX}
          onChange={(newTitle) => onChange({ newTitle })}
        />
      );
    // The digits stay as typed in the draft; they become a number only when it is checked or sent.
    case 'amount_iqd':
      return (
        <AmountField {...input} value={draft.amountDigits} onChange={(amountDigits) => onChange({ amountDigits })} />
      );
    case 'new_salary_iqd':
      return (
        <AmountField
          {...input}
          value={draft.newSalaryDigits}
          onChange={(newSalaryDigits) => onChange({ newSalaryDigits })}
        />
      );
    case 'start_month':
      return <MonthField {...input} ctx={ctx} draft={draft} onChange={onChange} />;
    case 'last_day':
      return <LastDay {...input} ctx={ctx} draft={draft} onChange={onChange} />;
  }
}

type OneProps = Omit<ControlProps, 'field'>;

/**
 * The button shows the chosen month, and pressing it opens a sheet with the months that the check
 * accepts.
 */
function MonthField({ ctx, draft, onChange, ...input }: OneProps) {
  const [isOpen, setIsOpen] = useState(false);
  const { startMonth } = draft;
  return (
    <>
      <PickField
        {...input}
        icon="cal"
        display={monthYear(ctx, startMonth)}
        placeholder={ctx.t('team_request.choose_month')}
        onPress={() => setIsOpen(true)}
      />
      <OptionSheet
        visible={isOpen}
        title={input.label}
        options={monthOptions(ctx, startMonthOptions(ctx.now), startMonth)}
        onChoose={(month) => {
          // Stores the month's key, such as 2026-03, not the label that the user reads.
          onChange({ startMonth: month });
          setIsOpen(false);
        }}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}

function LastDay({ ctx, draft: { lastDay }, onChange, ...input }: OneProps) {
  // The picker wants moments, not days, so the limits are set at noon UTC. That is 15:00 in
  // Baghdad, still the same day; midnight would be the day before in any zone west of UTC.
  const { min, max } = lastDayBounds(ctx.now);
  return (
    <DateField
      {...input}
      inline
      value={lastDay}
      display={lastDay && dateRange(ctx.t, lastDay)}
      minimumDate={`${min}T12:00:00Z`}
      maximumDate={`${max}T12:00:00Z`}
      onChange={(day) => onChange({ lastDay: day })}
    />
  );
}
