import { useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { AttachSheet } from '@/ui/pick/AttachSheet';

import { addReceipt, checkClaim, type ClaimDraft, claimFromLocal, EMPTY_CLAIM, sendClaim } from '../data/claim';
import { useForm } from '../data/useForm';
import { claimErrorsVM, receiptErrorKey, refusedClaimVM } from '../model/claimFormVM';
import { ClaimForm } from '../parts/ClaimForm';
import { FormPage } from '../parts/FormPage';
import { brandOptions, soleBrand } from '../requestsBootstrap';
import type { ServicesView } from '../useServices';
import { useFilePick } from './useFilePick';
import { useOpenedServices } from './useOpenedServices';

/** A new expense, or one that the server does not have yet. `edit`: its row on the phone. */
export function ClaimScreen({ edit }: { edit: string | null }) {
  const services = useOpenedServices();
  return services && <OpenForm edit={edit} services={services} />;
}

function OpenForm({ edit, services }: { edit: string | null; services: ServicesView }) {
  const { data } = services;
  const ctx = useCtx(services.now);
  const form = useForm(services, 'reimbursement.create', edit);
  const { editRow, editTarget } = form;
  const [draft, setDraft] = useState<ClaimDraft>(() =>
    editRow ? claimFromLocal(editRow) : { ...EMPTY_CLAIM, brandId: soleBrand(data) },
  );
  const [isAdding, setIsAdding] = useState(false);
  const receipt = useFilePick(services, form.filesNote, (file) => {
    const { error } = addReceipt(draft, file);
    // what was typed while the photo was made smaller stays
    setDraft((before) => addReceipt(before, file).draft);
    return error && receiptErrorKey(error);
  });
  const errors = checkClaim(draft, ctx.now, brandOptions(data).length > 1);

  function onSend(): void {
    form.setTried();
    if (errors.length === 0) form.submit(() => sendClaim(form.sender, draft, editTarget));
  }

  return (
    <>
      <FormPage ctx={ctx} form={form} title={ctx.t('services.claim_expenses')} onSend={onSend}>
        <ClaimForm
          ctx={ctx}
          draft={draft}
          services={data}
          errors={form.tried ? claimErrorsVM(ctx, errors) : refusedClaimVM(ctx, editRow?.conflict)}
          fileNote={receipt.note && ctx.t(receipt.note)}
          onChange={(part) => setDraft((before) => ({ ...before, ...part }))}
          onAddReceipt={() => setIsAdding(true)}
        />
      </FormPage>
      <AttachSheet
        ctx={ctx}
        visible={isAdding}
        onClose={() => setIsAdding(false)}
        onPicked={receipt.pick}
        onPickError={receipt.fail}
      />
    </>
  );
}
