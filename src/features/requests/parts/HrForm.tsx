import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/shared/Chips';
import { ErrorBanner } from '@/ui/shared/ErrorBanner';
import { FieldError } from '@/ui/shared/FieldError';
import { FieldLabel } from '@/ui/shared/FieldLabel';
import { Note } from '@/ui/shared/Note';
import { TextArea } from '@/ui/shared/TextArea';
import { TextLine } from '@/ui/shared/TextLine';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ErrorsView } from '../formErrors';
import { type HrDraft, type Passport, typeDay } from '../hrRequest';
import { ADDRESSEE_MAX, HR_BODY_MAX, PASSPORT_NUMBER_MAX } from '../limits';
import type { hrFormVM } from '../model/hrFormVM';
import { AttachTile } from './AttachTile';
import { FormField } from './FormField';
import { SegmentedChoice } from './SegmentedChoice';
import { SwitchRow } from './SwitchRow';

interface Props {
  ctx: ViewContext;
  draft: HrDraft;
  view: ReturnType<typeof hrFormVM>;
  errors: ErrorsView;
  /** Why the last photo was not taken, or that it has to be attached again. */
  fileNote: string | null;
  onChange: (change: Partial<HrDraft>) => void;
  onPickPhoto: () => void;
}

/** The fields of a request to HR. */
export function HrForm(props: Props) {
  const { ctx, draft, view, errors, onChange } = props;
  const { t } = ctx;
  const { byField } = errors;
  const { kinds, body, letter, route } = view;
  return (
    <View style={styles.form}>
      {errors.banner && <ErrorBanner text={errors.banner} />}
      {kinds && (
        <FormField label={t('services.what_do_you_need')} error={byField['kind']}>
          <Chips
            a11yLabel={t('services.what_do_you_need')}
            chips={kinds}
            invalid={Boolean(byField['kind'])}
            onSelect={(kind) => onChange({ kind })}
          />
        </FormField>
      )}
      {letter && <Letter {...props} letter={letter} />}
      {view.isCertificate && <Certificate {...props} />}
      <FormField label={body.label} required={body.required} optional={body.optional} error={byField['body']}>
        <TextArea
          label={body.label}
          value={draft.body}
          placeholder={body.placeholder ?? undefined}
          maxLength={HR_BODY_MAX}
          invalid={Boolean(byField['body'])}
          onChange={(text) => onChange({ body: text })}
        />
      </FormField>
      {route && <Note title={t('services.who_handles_it')} text={route} />}
    </View>
  );
}

function Letter({
  ctx: { t },
  draft,
  errors: { byField },
  letter,
  onChange,
}: Props & { letter: NonNullable<Props['view']['letter']> }) {
  const required = t('services.required');
  return (
    <>
      <FormField label={letter.label} required={required} error={byField['addressed_to']}>
        <TextLine
          label={letter.label}
          value={draft.addressedTo}
          placeholder={letter.placeholder}
          maxLength={ADDRESSEE_MAX}
          invalid={Boolean(byField['addressed_to'])}
          onChange={(addressedTo) => onChange({ addressedTo })}
        />
      </FormField>
      <FormField label={t('services.language')} required={required} error={byField['letter_language']}>
        <SegmentedChoice
          label={t('services.language')}
          options={letter.languages}
          invalid={Boolean(byField['letter_language'])}
          onSelect={(language) => onChange({ language })}
        />
        {letter.hint && (
          <Text variant="caption" style={styles.hint}>
            {letter.hint}
          </Text>
        )}
      </FormField>
    </>
  );
}

/** What only a work certificate can state. */
function Certificate({ ctx: { t }, ctx, draft, errors: { byField }, fileNote, onChange, onPickPhoto }: Props) {
  const { includeSalary, coversTravel, passport } = draft;
  const change = (part: Partial<Passport>) => onChange({ passport: { ...passport, ...part } });
  const day = (key: 'issuedOn' | 'expiresOn', field: string, label: string) => (
    <View style={styles.day}>
      <FormField label={label} error={byField[field]}>
        <TextLine
          label={label}
          value={passport[key]}
          placeholder={t('services.work_cert_date_example')}
          keyboardType="number-pad"
          maxLength={10}
          invalid={Boolean(byField[field])}
          onChange={(text) => change({ [key]: typeDay(text) })}
        />
      </FormField>
    </View>
  );
  return (
    <>
      <View style={styles.switches}>
        <SwitchRow
          label={t('services.work_cert_include_salary')}
          hint={t('services.work_cert_include_salary_hint')}
          on={includeSalary}
          onChange={(on) => onChange({ includeSalary: on })}
        />
        <SwitchRow
          label={t('services.work_cert_covers_travel')}
          hint={t('services.work_cert_covers_travel_hint')}
          on={coversTravel}
          onChange={(on) => onChange({ coversTravel: on })}
        />
        <Text variant="caption" style={styles.quiet}>
          {t(`services.work_cert_states_${includeSalary ? 'with' : 'without'}_salary`)}
        </Text>
      </View>
      <View style={styles.passport}>
        <FormField
          label={t('services.work_cert_passport_number')}
          optional={t('common.optional')}
          error={byField['passport_number']}
        >
          <TextLine
            label={t('services.work_cert_passport_number')}
            value={passport.number}
            maxLength={PASSPORT_NUMBER_MAX}
            invalid={Boolean(byField['passport_number'])}
            onChange={(number) => change({ number })}
          />
        </FormField>
        <View style={styles.days}>
          {day('issuedOn', 'passport_issued_on', t('services.work_cert_passport_issued'))}
          {day('expiresOn', 'passport_expires_on', t('services.work_cert_passport_expires'))}
        </View>
        <View>
          <FieldLabel label={t('services.work_cert_passport_photo')} optional={t('common.optional')} />
          <AttachTile
            ctx={ctx}
            file={passport.photo}
            saved={t('services.work_cert_passport_photo')}
            hint={t('services.work_cert_passport_photo_hint')}
            invalid={Boolean(byField['passport_photo'])}
            onPick={onPickPhoto}
            onRemove={() => change({ photo: null })}
          />
          <FieldError text={byField['passport_photo']} />
        </View>
        {fileNote && <Note tone="warning" text={fileNote} />}
      </View>
    </>
  );
}

const { secondary } = tokens.textColors;
const styles = StyleSheet.create({
  form: { gap: 20 },
  hint: { color: secondary, marginTop: 8 },
  quiet: { color: secondary },
  switches: { gap: 10 },
  passport: { gap: 14 },
  days: { flexDirection: 'row', gap: 10 },
  day: { flex: 1 },
});
