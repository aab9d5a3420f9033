/*
 * Draws the fields of a request to HR from a draft and a view model, without holding state of its
 * own. The view decides which blocks appear: a part that is null is left out, while the body field
 * is always there. Edits leave as partial drafts through onChange, except for bonus edits and
 * photo picking, which have their own callbacks. Letter and PassportFields take the same props as
 * HrForm, so each picks its own part of the view and its own errors.
 */
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';
import { TextLine } from '@/ui/form/TextLine';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { BonusDraft } from '../data/bonusChange';
import type { ErrorsView } from '../data/formErrors';
import { type HrDraft, type Passport, typeDay } from '../data/hrRequest';
import { ADDRESSEE_MAX, HR_BODY_MAX, PASSPORT_NUMBER_MAX } from '../data/limits';
import type { HrFormView } from '../model/hrFormVM';
import { Approvers } from './Approvers';
import { AttachTile } from './AttachTile';
import { BonusChangeForm } from './BonusChangeForm';
import { SegmentedChoice } from './SegmentedChoice';
import { SwitchRow } from './SwitchRow';

interface Props {
  ctx: ViewContext;
  draft: HrDraft;
  view: HrFormView;
  errors: ErrorsView;
  /** Why the last photo was not taken, or that it has to be attached again. */
  fileNote: string | null;
  /**
   * Partial is shallow: a nested value such as passport has to be passed whole, not as the one
   * field that changed.
   */
  onChange: (change: Partial<HrDraft>) => void;
  onPickPhoto: () => void;
  /**
   * Takes a function from the old bonus to the new one, unlike onChange, which takes the changed
   * values themselves.
   */
  onEditBonus: (edit: (bonus: BonusDraft) => BonusDraft) => void;
  /** The items of a brand are to be chosen. */
  onOpenItems: (brandId: string) => void;
}

/** The fields of a request to HR. */
export function HrForm(props: Props) {
  // The whole props object is kept because Letter and PassportFields receive it unchanged below.
  const { draft, view, errors, onChange } = props;
  // Errors are looked up by names such as addressed_to, which differ from the draft's addressedTo.
  // A name without an entry reads as undefined, so a mistyped one would make its error vanish
  // without a sign.
  const { byField } = errors;
  const { kindLabel, salary, travel, nodes, route } = view;
  // The salary and travel switches appear only when the view has both. Their handlers come after
  // the spread, so nothing in the view's objects can replace them. Approvers may appear twice,
  // once for the nodes and once for the route, since the two are checked separately.
  return (
    <View style={styles.form}>
      {errors.banner && <ErrorBanner text={errors.banner} />}
      {kindLabel && (
        <FormField label={kindLabel} error={byField['kind']}>
          <Chips
            a11yLabel={kindLabel}
            chips={view.chips}
            invalid={Boolean(byField['kind'])}
            onSelect={(kind) => onChange({ kind })}
          />
        </FormField>
      )}
      {/* the server may refuse a kind that was never on offer here */}
      {!kindLabel && byField['kind'] && <Note tone="danger" text={byField['kind']} />}
      {view.bonus && (
        <BonusChangeForm
          view={view.bonus}
          startsOn={draft.bonus.startsOn}
          byField={byField}
          onEdit={props.onEditBonus}
          onOpenItems={props.onOpenItems}
        />
      )}
      <Letter {...props} />
      {salary && travel && (
        <View style={styles.switches}>
          <SwitchRow {...salary} onChange={(includeSalary) => onChange({ includeSalary })} />
          <Text variant="caption" style={styles.quiet}>
            {salary.line}
          </Text>
          <SwitchRow {...travel} onChange={(coversTravel) => onChange({ coversTravel })} />
        </View>
      )}
      <PassportFields {...props} />
      <FormField
        label={view.bodyLabel}
        required={view.bodyRequired}
        optional={view.bodyOptional}
        error={byField['body']}
      >
        <TextArea
          label={view.bodyLabel}
          value={draft.body}
          placeholder={view.bodyPlaceholder ?? undefined}
          maxLength={HR_BODY_MAX}
          invalid={Boolean(byField['body'])}
          onChange={(body) => onChange({ body })}
        />
      </FormField>
      {nodes && <Approvers label={nodes.label} nodes={nodes.nodes} notes={[nodes.note]} />}
      {route && <Approvers label={route.label} notes={[route.note]} />}
    </View>
  );
}

/**
 * Gives nothing unless the view has a letter. The addressee and the language share one required
 * text, but each has its own error. The addressee's value comes from the draft, while the language
 * options come ready from the view, and the hint sits inside the language field, below the choice.
 */
function Letter({ draft, view: { letter, languageHint }, errors: { byField }, onChange }: Props) {
  if (!letter) return null;
  const { label, languageLabel, required } = letter;
  return (
    <>
      <FormField label={label} required={required} error={byField['addressed_to']}>
        <TextLine
          label={label}
          value={draft.addressedTo}
          placeholder={letter.placeholder}
          maxLength={ADDRESSEE_MAX}
          invalid={Boolean(byField['addressed_to'])}
          onChange={(addressedTo) => onChange({ addressedTo })}
        />
      </FormField>
      <FormField label={languageLabel} required={required} error={byField['letter_language']}>
        <SegmentedChoice
          label={languageLabel}
          options={letter.languages}
          invalid={Boolean(byField['letter_language'])}
          onSelect={(language) => onChange({ language })}
        />
        {languageHint && (
          <Text variant="caption" style={styles.hint}>
            {languageHint}
          </Text>
        )}
      </FormField>
    </>
  );
}

/**
 * Gives nothing unless the view has a passport. Number and days are shown from the view's
 * passport, whereas edits are built on the draft's, so the two have to describe the same passport
 * or an edit would start from values that aren't on screen. The photo is read straight from the
 * draft.
 */
function PassportFields({
  ctx,
  draft,
  view: { passport },
  errors: { byField },
  fileNote,
  onChange,
  onPickPhoto,
}: Props) {
  if (!passport) return null;
  // Spreads the current passport first and the change last, so changing the number keeps both days
  // and the photo. Sending the part alone would lose the others.
  const change = (part: Partial<Passport>) => onChange({ passport: { ...draft.passport, ...part } });
  // Builds one of the two date fields. The key names the passport's property and field names the
  // error, as in issuedOn and passport_issued_on. Typed text passes through typeDay before it
  // reaches the draft, and ten characters are the most that can be entered.
  const day = (key: 'issuedOn' | 'expiresOn', field: string, label: string) => (
    <View style={styles.day}>
      <FormField label={label} error={byField[field]}>
        <TextLine
          label={label}
          value={passport[key]}
          placeholder={passport.datePlaceholder}
          keyboardType="number-pad"
          maxLength={10}
          invalid={Boolean(byField[field])}
          onChange={(text) => change({ [key]: typeDay(text) })}
        />
      </FormField>
    </View>
  );
  // The group label tells a screen reader that these fields belong together. Removing the photo
  // sets it to null through the same merge as the other edits, while picking one is left to the
  // caller. The file note stands apart from the photo's error, so both may show at once.
  return (
    <View role="group" accessibilityLabel={passport.label} style={styles.passport}>
      <FormField label={passport.numberLabel} optional={passport.optional} error={byField['passport_number']}>
        <TextLine
          code
          label={passport.numberLabel}
          value={passport.number}
          maxLength={PASSPORT_NUMBER_MAX}
          invalid={Boolean(byField['passport_number'])}
          onChange={(number) => change({ number })}
        />
      </FormField>
      <View style={styles.days}>
        {day('issuedOn', 'passport_issued_on', passport.issuedLabel)}
        {day('expiresOn', 'passport_expires_on', passport.expiresLabel)}
      </View>
      <FormField label={passport.photoLabel} optional={passport.optional} error={byField['passport_photo']}>
        <AttachTile
          ctx={ctx}
          file={draft.passport.photo}
          saved={passport.photoLabel}
          hint={passport.photoHint}
          invalid={Boolean(byField['passport_photo'])}
          onPick={onPickPhoto}
          onRemove={() => change({ photo: null })}
        />
      </FormField>
      {fileNote && <Note tone="warning" text={fileNote} />}
    </View>
  );
}

const { secondary } = tokens.textColors;
/**
 * The two date fields share a row, and flex 1 gives them equal widths.
 */
const styles = StyleSheet.create({
  form: { gap: 20 },
  hint: { color: secondary, marginTop: 8 },
  quiet: { color: secondary },
  switches: { gap: 10 },
  passport: { gap: 14 },
  days: { flexDirection: 'row', gap: 10 },
  day: { flex: 1 },
});
