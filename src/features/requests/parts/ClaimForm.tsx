/*
 * Lays out an expense claim from a draft that the parent owns. Each input reports only the fields
 * it changes, and the next render draws the draft that comes back. The chosen category decides
 * which extra questions appear, and the amount feeds the line about who approves. Errors are
 * looked up by field name, apart from a general banner at the top and a separate note about files.
 */
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import type { KeyAfter } from '@/core/lang/i18n';
import { AmountField } from '@/ui/form/AmountField';
import { Chips } from '@/ui/form/Chips';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';
import { TextLine } from '@/ui/form/TextLine';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import { amountValue, type ClaimDraft, CLIENT_FIELD, CLIENT_KEY, detailKeys, isOptionalDetail } from '../data/claim';
import type { ErrorsView } from '../data/formErrors';
import { CLAIM_EXPLANATION_MAX, DETAIL_MAX, RECEIPTS_MAX } from '../data/limits';
import { categoriesVM, claimRouteLine } from '../model/claimFormVM';
import { brandsVM, fieldDate } from '../model/leaveFormVM';
import type { ServicesBootstrap } from '../requestsBootstrap';
import { Approvers } from './Approvers';
import { ClaimClientField } from './ClaimClientField';
import { PhotoTiles } from './PhotoTiles';

interface Props {
  ctx: ViewContext;
  draft: ClaimDraft;
  services: ServicesBootstrap | null;
  errors: ErrorsView;
  /** Why the last file was not taken, or that files have to be attached again. */
  fileNote: string | null;
  /**
   * Gets only the changed fields, so the parent has to merge them into the draft and not replace
   * it.
   */
  onChange: (change: Partial<ClaimDraft>) => void;
  onAddReceipt: () => void;
}

/** The fields of an expense. */
export function ClaimForm({ ctx, draft, services, errors, fileNote, onChange, onAddReceipt }: Props) {
  const { t } = ctx;
  const { byField } = errors;
  // Null when there is no brand to ask for, and the whole field is then left out.
  const brands = brandsVM(ctx, draft.brandId, services);
  // Worked out on each render from the typed digits, so the approvers follow the amount as it
  // changes. Without a route the block is not shown.
  const route = claimRouteLine(ctx, services, amountValue(draft.amountDigits));
  const required = t('common.required');
  // A receipt is removed by identity, so PhotoTiles has to hand back the very object it got from
  // the draft; an equal copy would remove nothing. The note about files is a warning beside the
  // field error, and both can show at once. The date field gets ctx.now as its latest day.
  return (
    <View style={styles.form}>
      {errors.banner && <ErrorBanner text={errors.banner} />}
      <FormField label={t('services.claim_category')} required={required} error={byField['category']}>
        <Chips
          a11yLabel={t('services.claim_category')}
          chips={categoriesVM(ctx, draft.category)}
          invalid={Boolean(byField['category'])}
          onSelect={(category) => onChange({ category })}
        />
      </FormField>
      {brands && (
        <FormField label={brands.label} required={required} error={byField['brand']}>
          <Chips
            a11yLabel={brands.label}
            chips={brands.chips}
            invalid={Boolean(byField['brand'])}
            onSelect={(brandId) => onChange({ brandId })}
          />
        </FormField>
      )}
      {detailKeys(draft.category).map((key) => (
        <Detail key={key} ctx={ctx} name={key} draft={draft} byField={byField} onChange={onChange} />
      ))}
      <FormField label={t('services.claim_amount')} required={required} error={byField['amount']}>
        <AmountField
          label={t('services.claim_amount')}
          value={draft.amountDigits}
          invalid={Boolean(byField['amount'])}
          onChange={(amountDigits) => onChange({ amountDigits })}
        />
      </FormField>
      <FormField label={t('services.claim_date')} required={required} error={byField['date']}>
        <View style={styles.day}>
          <DateField
            inline
            label={t('services.claim_date')}
            value={draft.incurredOn}
            display={fieldDate(ctx, draft.incurredOn)}
            maximumDate={ctx.now}
            invalid={Boolean(byField['date'])}
            onChange={(incurredOn) => onChange({ incurredOn })}
          />
        </View>
      </FormField>
      <FormField label={t('services.claim_receipts')} required={required} error={byField['receipts']}>
        <PhotoTiles
          ctx={ctx}
          photos={draft.receipts}
          max={RECEIPTS_MAX}
          addLabel={t('services.add_attachment')}
          labelOf={(n) => t('services.rd_receipt', { n })}
          invalid={Boolean(byField['receipts'])}
          onAdd={onAddReceipt}
          onRemove={(receipt) => onChange({ receipts: draft.receipts.filter((each) => each !== receipt) })}
        />
      </FormField>
      {fileNote && <Note tone="warning" text={fileNote} />}
      <FormField label={t('services.your_note')} optional={t('common.optional')} error={byField['explanation']}>
        <TextArea
          label={t('services.your_note')}
          value={draft.explanation}
          maxLength={CLAIM_EXPLANATION_MAX}
          invalid={Boolean(byField['explanation'])}
          onChange={(explanation) => onChange({ explanation })}
        />
      </FormField>
      {route && <Approvers label={t('services.who_approves')} notes={[route]} />}
    </View>
  );
}

/**
 * Questions whose answers get a text area; the others, except the client, get a single line. Typed
 * as a set of strings so that has() takes any detail name.
 */
const LONG_ANSWERS: ReadonlySet<string> = new Set(['companions', 'purpose', 'reason']);

interface DetailProps extends Pick<Props, 'ctx' | 'draft' | 'onChange'>, Pick<ErrorsView, 'byField'> {
  /**
   * One of the keys from detailKeys. It picks the label and the kind of input, and except for the
   * client it is also the key of the answer.
   */
  name: string;
}

/** One question of the chosen category. */
function Detail({ ctx: { t }, ctx, name, draft, byField, onChange }: DetailProps) {
  const { category, details } = draft;
  const isClient = name === CLIENT_KEY;
  // The client question is asked under one key and answered under another, since the answer is an
  // id. Saving, the error and the chosen state use this field, while the label goes by the name.
  const field = isClient ? CLIENT_FIELD : name;
  // The cast only satisfies the type checker. A new detail key needs its own text, as "purpose"
  // needs "services.claim_purpose".
  const label = t(`services.claim_${name as KeyAfter<'services.claim_'>}`);
  // Just one of the two marks is made, so spreading it never gives the field both.
  const mark = isOptionalDetail(category, name)
    ? { optional: t('common.optional') }
    : { required: t('common.required') };
  // Copies the other answers, because onChange replaces details as a whole. With a purpose already
  // given, typing 3 as the quantity sends both. For the client the text is the id that was picked.
  const answer = (text: string) => onChange({ details: { ...details, [field]: text } });
  // Shared by the two text inputs. Reading by name is enough here, because name and field differ
  // only for the client, which does not use this object. A question not answered yet starts as an
  // empty string.
  const input = { label, value: details[name] ?? '', maxLength: DETAIL_MAX, onChange: answer };
  const invalid = Boolean(byField[field]);
  return (
    <FormField label={label} {...mark} error={byField[field]}>
      {isClient ? (
        <ClaimClientField ctx={ctx} chosen={Boolean(details[CLIENT_FIELD])} invalid={invalid} onPick={answer} />
      ) : LONG_ANSWERS.has(name) ? (
        <TextArea {...input} invalid={invalid} />
      ) : (
        <TextLine {...input} invalid={invalid} keyboardType={name === 'quantity' ? 'number-pad' : undefined} />
      )}
    </FormField>
  );
}

const styles = StyleSheet.create({ form: { gap: 20 }, day: { flexDirection: 'row' } });
