/*
 * Lays out the fields of an outside invoice: client, date, number, pieces, photos and a note. The
 * draft belongs to the caller, and edits go back as partial changes; adding a photo goes through
 * its own callback. The product list arrives separately with its own loading state, so the rest of
 * the form stays usable while it loads or after it fails. Each field takes its message and its
 * invalid mark from the same entry of byField.
 */
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { LinkButton } from '@/ui/button/LinkButton';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';
import { TextLine } from '@/ui/form/TextLine';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';
import { PlaceholderBars } from '@/ui/status/PlaceholderBars';

import type { ErrorsView } from '../data/formErrors';
import type { InvoiceDraft } from '../data/invoice';
import { INVOICE_NO_MAX, INVOICE_NOTE_MAX, INVOICE_PHOTOS_MAX } from '../data/limits';
import type { InvoiceProducts } from '../data/useInvoiceProducts';
import { fieldDate } from '../model/leaveFormVM';
import { InvoiceClientField } from './InvoiceClientField';
import { PhotoTiles } from './PhotoTiles';
import { PiecesFields } from './PiecesFields';

interface Props {
  ctx: ViewContext;
  draft: InvoiceDraft;
  /**
   * Products with their loading state and refresh; the whole object is also spread into
   * PiecesFields.
   */
  shown: InvoiceProducts;
  errors: ErrorsView;
  /** Why the last photo was not taken, or that photos have to be attached again. */
  fileNote: string | null;
  /**
   * The client field receives this handler directly, so a choice there arrives as one change
   * holding the name and both ids.
   */
  onChange: (change: Partial<InvoiceDraft>) => void;
  onAddPhoto: () => void;
}

/** The fields of an invoice from outside the ordering channel. */
export function InvoiceForm({ ctx, draft, shown, errors, fileNote, onChange, onAddPhoto }: Props) {
  const { t } = ctx;
  const { byField, banner } = errors;
  const [required, optional] = [t('common.required'), t('common.optional')];
  // These texts are needed twice, as the visible heading and as the control's own label, and
  // naming them once keeps the two the same.
  const [noLabel, dateLabel, noteLabel] = [
    t('services.rd_invoice_no'),
    t('services.rd_invoice_date'),
    t('services.your_note'),
  ];
  // The pieces field has three independent parts. Products show whenever there is at least one; a
  // missing list adds placeholder bars while loading, and a warning with a retry link once loading
  // has ended. Products and a warning can therefore show together if the list is marked missing
  // but isn't empty. Further down, a photo is removed by identity, not by position: with photos A,
  // B and C, removing B gives a new array of A and C, and the draft's own array is left as it was.
  // The date field takes ctx.now as its latest date.
  return (
    <View style={styles.form}>
      {banner && <ErrorBanner text={banner} />}
      <FormField label={t('services.rd_client')} required={required} error={byField['client']}>
        <InvoiceClientField
          ctx={ctx}
          name={draft.clientName}
          invalid={Boolean(byField['client'])}
          onChange={onChange}
        />
      </FormField>
      <FormField label={dateLabel} required={required} error={byField['date']}>
        <View style={styles.day}>
          <DateField
            inline
            label={dateLabel}
            value={draft.invoiceDate}
            display={fieldDate(ctx, draft.invoiceDate)}
            maximumDate={ctx.now}
            invalid={Boolean(byField['date'])}
            onChange={(invoiceDate) => onChange({ invoiceDate })}
          />
        </View>
      </FormField>
      <FormField label={noLabel} optional={optional} error={byField['invoice_no']}>
        <TextLine
          code
          label={noLabel}
          value={draft.invoiceNo}
          maxLength={INVOICE_NO_MAX}
          invalid={Boolean(byField['invoice_no'])}
          onChange={(invoiceNo) => onChange({ invoiceNo })}
        />
      </FormField>
      <FormField label={t('osi.pieces')} required={required} error={byField['lines']}>
        {shown.products.length > 0 && (
          <PiecesFields ctx={ctx} {...shown} pieces={draft.pieces} onChange={(pieces) => onChange({ pieces })} />
        )}
        {shown.isMissing && shown.isLoading && <PlaceholderBars />}
        {shown.isMissing && !shown.isLoading && (
          <>
            <Note tone="warning" text={t('osi.products_unavailable')} />
            <LinkButton label={t('today.try_again')} onPress={shown.refresh} />
          </>
        )}
      </FormField>
      <FormField label={t('osi.photos')} required={required} error={byField['photos']}>
        <PhotoTiles
          ctx={ctx}
          photos={draft.photos}
          max={INVOICE_PHOTOS_MAX}
          addLabel={t('services.add_attachment')}
          labelOf={(n) => t('services.rd_invoice_photo', { n })}
          invalid={Boolean(byField['photos'])}
          onAdd={onAddPhoto}
          onRemove={(photo) => onChange({ photos: draft.photos.filter((each) => each !== photo) })}
        />
      </FormField>
      {fileNote && <Note tone="warning" text={fileNote} />}
      <FormField label={noteLabel} optional={optional} error={byField['note']}>
        <TextArea
          label={noteLabel}
          value={draft.note}
          maxLength={INVOICE_NOTE_MAX}
          invalid={Boolean(byField['note'])}
          onChange={(note) => onChange({ note })}
        />
      </FormField>
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 20 }, day: { flexDirection: 'row' } });
