import { useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { currentPeriod } from '@/core/format/periods';
import { AttachSheet } from '@/ui/pick/AttachSheet';

import {
  addPhoto,
  checkInvoice,
  EMPTY_INVOICE,
  type InvoiceDraft,
  invoiceFromLocal,
  sendInvoice,
} from '../data/invoice';
import { useForm } from '../data/useForm';
import { useInvoiceProducts } from '../data/useInvoiceProducts';
import { receiptErrorKey } from '../model/claimFormVM';
import { invoiceErrorsVM, invoiceFieldErrors } from '../model/invoiceFormVM';
import { FormPage } from '../parts/FormPage';
import { InvoiceForm } from '../parts/InvoiceForm';
import type { ServicesView } from '../useServices';
import { useFilePick } from './useFilePick';
import { useOpenedServices } from './useOpenedServices';

/** A new outside invoice, or one that the server does not have yet. `edit`: its row on the phone. */
export function InvoiceScreen({ edit }: { edit: string | null }) {
  const services = useOpenedServices();
  return services && <OpenForm edit={edit} services={services} />;
}

function OpenForm({ edit, services }: { edit: string | null; services: ServicesView }) {
  const ctx = useCtx(services.now);
  const form = useForm(services, 'outside_invoice.create', edit);
  const { editRow, editTarget } = form;
  const [draft, setDraft] = useState<InvoiceDraft>(() => (editRow ? invoiceFromLocal(editRow) : EMPTY_INVOICE));
  const [isAdding, setIsAdding] = useState(false);
  const month = draft.invoiceDate?.slice(0, 7) ?? currentPeriod(ctx.now);
  const shown = useInvoiceProducts(month, draft.pieces, ctx.lang);
  const photo = useFilePick(services, form.filesNote, (file) => {
    const { error } = addPhoto(draft, file);
    // what was typed while the photo was made smaller stays
    setDraft((before) => addPhoto(before, file).draft);
    return error && receiptErrorKey(error);
  });
  const errors = checkInvoice(draft, ctx.now, shown.products);

  function onSend(): void {
    form.setTried();
    if (errors.length === 0) form.submit(() => sendInvoice(form.sender, draft, shown.products, editTarget));
  }

  return (
    <>
      <FormPage ctx={ctx} form={form} title={ctx.t('osi.invoice')} onSend={onSend}>
        <InvoiceForm
          ctx={ctx}
          draft={draft}
          shown={shown}
          errors={invoiceErrorsVM(ctx, form.tried ? errors : invoiceFieldErrors(form.serverFields))}
          fileNote={photo.note && ctx.t(photo.note)}
          onChange={(part) => setDraft((before) => ({ ...before, ...part }))}
          onAddPhoto={() => setIsAdding(true)}
        />
      </FormPage>
      <AttachSheet
        ctx={ctx}
        visible={isAdding}
        onClose={() => setIsAdding(false)}
        onPicked={photo.pick}
        onPickError={photo.fail}
      />
    </>
  );
}
