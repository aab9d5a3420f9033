/*
 * Draws a leave form from a draft, the services data and a ready-made quote, keeping no state of
 * its own. A day off for a worked Friday gets a single Friday field; other leaves get the kind
 * list and the day fields. What follows, such as reasons, brand, report and photos, appears as
 * fieldsVM decides from the draft and services, so changing the kind can change the rest of the
 * form. Edits go out as partial drafts, and the caller must hand the updated draft back for them
 * to show.
 */
import { StyleSheet, View } from 'react-native';

import { baghdadDay } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/form/Chips';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';
import { KindList } from '@/ui/form/KindList';
import { TextArea } from '@/ui/form/TextArea';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import type { ErrorsView } from '../data/formErrors';
import { chooseEntry, isDayOff, type LeaveDraft } from '../data/leave';
import { LEAVE_DETAILS_MAX } from '../data/limits';
import { type ChoiceGroup, entriesVM, fieldDate, fieldsVM, kindRowsVM, type quoteBlockVM } from '../model/leaveFormVM';
import type { ServicesBootstrap } from '../requestsBootstrap';
import { AttachTile } from './AttachTile';
import { DayOffLink } from './DayOffLink';
import { FridayField } from './FridayField';
import { PhotoTiles } from './PhotoTiles';
import { QuoteBlock } from './QuoteBlock';
import { SegmentedChoice } from './SegmentedChoice';

interface Props {
  ctx: ViewContext;
  draft: LeaveDraft;
  /**
   * May be null, and is passed on as it is to the view-model functions and chooseEntry, which have
   * to cope with that.
   */
  services: ServicesBootstrap | null;
  errors: ErrorsView;
  /**
   * Computed by the caller, so this form only displays it and never works out a quote itself.
   */
  quote: ReturnType<typeof quoteBlockVM>;
  /** Why the last file was not taken, or that files have to be attached again. */
  fileNote: string | null;
  onChange: (change: Partial<LeaveDraft>) => void;
  onPickReport: () => void;
  onPickPhotos: () => void;
  onOpen: (path: string) => void;
}

/** The fields of a leave. */
export function LeaveForm({ ctx, draft, services, errors, quote, fileNote, onChange, ...on }: Props) {
  // The remaining props, gathered as on, are the two file pickers and onOpen.
  const { t } = ctx;
  const { byField } = errors;
  const fields = fieldsVM(ctx, draft, services);
  // Draws one optional group of chips. A null group gives null, so nothing is shown, not even an
  // error stored under that field's name. The field has no visible label of its own here.
  const choice = (field: string, group: ChoiceGroup | null, onSelect: (value: string) => void) =>
    group && (
      <FormField error={byField[field]}>
        <Chips {...group} invalid={Boolean(byField[field])} onSelect={onSelect} />
      </FormField>
    );
  // The day-off branch replaces both Kind and Days, so an error on kind or to has no place to show
  // there; only the one on from does. The file note appears only while a report or photos are
  // asked for, because otherwise it would speak of a field that isn't on the page. Removing a
  // photo compares by identity and builds a new array, leaving the draft's own untouched.
  return (
    <View style={styles.form}>
      {errors.banner && <ErrorBanner text={errors.banner} />}
      {isDayOff(draft) ? (
        <WorkedFriday ctx={ctx} draft={draft} error={byField['from']} onChange={onChange} />
      ) : (
        <>
          <Kind ctx={ctx} draft={draft} services={services} error={byField['kind']} onChange={onChange} {...on} />
          <Days ctx={ctx} draft={draft} errors={errors} onChange={onChange} />
        </>
      )}
      {choice('special_reason', fields.specialReasons, (specialReason) => onChange({ specialReason }))}
      {choice('long_reason', fields.longReasons, (longReason) => onChange({ longReason }))}
      {choice('brand', fields.brands, (brandId) => onChange({ brandId }))}
      {fields.medical && (
        <FormField
          label={t('services.medical_report')}
          required={fields.medicalRequired}
          optional={t('common.optional')}
          error={byField['medical']}
        >
          <MedicalReport
            ctx={ctx}
            draft={draft}
            invalid={Boolean(byField['medical'])}
            onPick={on.onPickReport}
            onRemove={() => onChange({ medical: null })}
          />
        </FormField>
      )}
      {fields.photos && (
        <FormField label={t('services.photos_title')} required={t('common.required')} error={byField['photos']}>
          <PhotoTiles
            ctx={ctx}
            photos={draft.photos}
            invalid={Boolean(byField['photos'])}
            onAdd={on.onPickPhotos}
            onRemove={(photo) => onChange({ photos: draft.photos.filter((each) => each !== photo) })}
          />
        </FormField>
      )}
      {fileNote && (fields.medical || fields.photos) && <Note tone="warning" text={fileNote} />}
      <FormField
        label={t('services.your_note')}
        required={fields.detailsRequired}
        optional={t('common.optional')}
        error={byField['details']}
      >
        <TextArea
          label={t('services.your_note')}
          value={draft.details}
          maxLength={LEAVE_DETAILS_MAX}
          invalid={Boolean(byField['details'])}
          onChange={(details) => onChange({ details })}
        />
      </FormField>
      <QuoteBlock ctx={ctx} block={quote} />
    </View>
  );
}

interface ReportProps extends Pick<Props, 'ctx' | 'draft'> {
  invalid: boolean;
  onPick: () => void;
  onRemove: () => void;
}

/**
 * The rest props carry invalid, onPick and onRemove straight to the tile. They come last in the
 * spread, but share no names with the props set above them.
 */
function MedicalReport({ ctx, draft, ...tile }: ReportProps) {
  return (
    <AttachTile
      ctx={ctx}
      file={draft.medical}
      saved={ctx.t('services.medical_report_saved')}
      hint={ctx.t('services.your_manager_sees_the_report')}
      {...tile}
    />
  );
}

/**
 * Each part gets its one error as text, rather than the whole error view; Days differs because it
 * needs two.
 */
type PartProps = Pick<Props, 'ctx' | 'draft' | 'onChange'> & { error: string | undefined };

/**
 * Writes the chosen Friday to both from and to, so the draft remains a single day. Setting only
 * from would leave an older end behind. Today is taken as the day in Baghdad, not the phone's
 * local day, which may already be another one around midnight.
 */
function WorkedFriday({ ctx, draft, error, onChange }: PartProps) {
  const label = ctx.t('services.worked_friday');
  return (
    <FormField label={label} error={error}>
      <FridayField
        ctx={ctx}
        label={label}
        value={draft.from}
        display={fieldDate(ctx, draft.from)}
        today={baghdadDay(ctx.now)}
        invalid={Boolean(error)}
        onChange={(day) => onChange({ from: day, to: day })}
      />
    </FormField>
  );
}

/**
 * Choosing a kind goes through chooseEntry with the current draft and services, and its whole
 * result is sent as the change, so other fields can be adjusted along with the kind. The day-off
 * link is different: it opens a path through onOpen and leaves the draft alone.
 */
function Kind({ ctx, draft, services, error, onChange, onOpen }: PartProps & Pick<Props, 'services' | 'onOpen'>) {
  const { workDayOff } = entriesVM(ctx, draft, services);
  const label = ctx.t('services.leave_kind');
  return (
    <FormField label={label} error={error}>
      <KindList
        rows={kindRowsVM(ctx, draft, services)}
        a11yLabel={label}
        invalid={Boolean(error)}
        onSelect={(entry) => onChange(chooseEntry(draft, entry, services))}
      />
      {workDayOff && <DayOffLink label={workDayOff.label} onPress={() => onOpen(workDayOff.target)} />}
    </FormField>
  );
}

/**
 * Keeps from and to in step. For a single day, a new start is copied to the end. For several days,
 * the end moves only if it would fall before the start: with the 10th to the 12th, starting on the
 * 14th gives the 14th to the 14th, while starting on the 11th keeps the 12th. The comparison is
 * between strings, which matches calendar order because the days are written year first with
 * padded parts.
 */
function Days({ ctx, draft, errors, onChange }: Pick<Props, 'ctx' | 'draft' | 'errors' | 'onChange'>) {
  const { t } = ctx;
  const { span, from, to } = draft;
  // The two dates share one line for errors, and the start's message wins when both have one.
  const { from: fromError, to: toError } = errors.byField;
  const isOne = span === 'one';
  const spans = [
    { value: 'one' as const, label: t('services.one_day'), selected: isOne },
    { value: 'many' as const, label: t('services.several_days'), selected: !isOne },
  ];
  // Switching to one day drops the old end by copying the start, even when the start is still
  // null. Switching to several keeps the end, so the range begins as that same day until it is
  // changed.
  const choose = (next: LeaveDraft['span']) => onChange({ span: next, ...(next === 'one' ? { to: from } : {}) });
  // an end before the start is never meant: it moves along
  const start = (day: string) => onChange({ from: day, ...(isOne || (to && to < day) ? { to: day } : {}) });
  // With one day only the first picker is shown, so it also takes the invalid mark of an error on
  // the end, which would otherwise point at nothing. The last day can't be picked before the
  // first: the minimum is set at noon UTC, which is 15:00 in Baghdad and thus still the same date
  // there. Without a start, no minimum is passed.
  return (
    <View style={styles.days}>
      <SegmentedChoice options={spans} label={t('services.how_long')} onSelect={choose} />
      <FormField error={fromError ?? toError}>
        <View style={styles.dates}>
          <DateField
            label={t(isOne ? 'services.day' : 'services.first_day')}
            value={from}
            display={fieldDate(ctx, from)}
            invalid={Boolean(fromError || (isOne && toError))}
            onChange={start}
          />
          {!isOne && (
            <DateField
              label={t('services.last_day')}
              value={to}
              display={fieldDate(ctx, to)}
              invalid={Boolean(toError)}
              {...(from ? { minimumDate: `${from}T12:00:00Z` } : {})}
              onChange={(day) => onChange({ to: day })}
            />
          )}
        </View>
      </FormField>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 20 },
  days: { gap: 10 },
  dates: { flexDirection: 'row', gap: 10 },
});
