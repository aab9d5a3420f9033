import { useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { run } from '@/core/format/names';
import { AttachSheet } from '@/ui/pick/AttachSheet';

import type { BonusDraft } from '../data/bonusChange';
import { newFile } from '../data/formFiles';
import { checkHr, type HrDraft, hrFromLocal, isHrKind, newHrDraft, sendHr } from '../data/hrRequest';
import { useForm } from '../data/useForm';
import { hrErrorsVM, hrFieldErrors, hrFormVM, hrTitle } from '../model/hrFormVM';
import { BonusItemsSheet } from '../parts/BonusItemsSheet';
import { FormPage } from '../parts/FormPage';
import { HrForm } from '../parts/HrForm';
import { brandOptions } from '../requestsBootstrap';
import type { ServicesView } from '../useServices';
import { useBonusItems } from './useBonusItems';
import { useFilePick } from './useFilePick';
import { useOpenedServices } from './useOpenedServices';

interface Props {
  kind: string | null;
  /** The row of a request to correct. */
  edit: string | null;
}

/** A new request to HR, or one that the server does not have yet. */
export function AskHrScreen(props: Props) {
  const services = useOpenedServices();
  return services && <OpenForm {...props} services={services} />;
}

function OpenForm({ kind, edit, services }: Props & { services: ServicesView }) {
  const ctx = useCtx(services.now);
  const form = useForm(services, 'hr_request.create', edit);
  const { editRow, editTarget } = form;
  const wanted = isHrKind(kind) ? kind : null;
  const [draft, setDraft] = useState<HrDraft>(() => (editRow ? hrFromLocal(editRow) : newHrDraft(wanted)));
  const [isPicking, setIsPicking] = useState(false);
  const change = (part: Partial<HrDraft>) => setDraft((before) => ({ ...before, ...part }));
  const editBonus = (edited: (bonus: BonusDraft) => BonusDraft) =>
    setDraft((before) => ({ ...before, bonus: edited(before.bonus) }));
  const items = useBonusItems(ctx.now);
  const brand = brandOptions(services.data).find(({ id }) => id === items.brandId);
  const photo = useFilePick(services, form.filesNote, (file) => {
    setDraft((before) => ({ ...before, passport: { ...before.passport, photo: newFile(file) } }));
    return null;
  });
  const errors = checkHr(draft);
  const found = form.tried ? errors : hrFieldErrors(form.serverFields);

  function onSend(): void {
    form.setTried();
    if (errors.length === 0) form.submit(() => sendHr(form.sender, draft, editTarget));
  }

  return (
    <>
      <FormPage ctx={ctx} form={form} title={hrTitle(ctx, draft.kind)} onSend={onSend}>
        <HrForm
          ctx={ctx}
          draft={draft}
          view={hrFormVM(ctx, draft, services.data, items.totals, wanted !== null)}
          errors={hrErrorsVM(ctx, found)}
          fileNote={photo.note && ctx.t(photo.note)}
          onChange={change}
          onPickPhoto={() => setIsPicking(true)}
          onEditBonus={editBonus}
          onOpenItems={items.open}
        />
      </FormPage>
      {brand && (
        <BonusItemsSheet
          ctx={ctx}
          visible={items.visible}
          brand={{ id: brand.id, name: run(brand.name, ctx.lang) }}
          skus={items.skus}
          items={draft.bonus.items}
          onEdit={editBonus}
          onDone={items.close}
        />
      )}
      <AttachSheet
        ctx={ctx}
        visible={isPicking}
        onClose={() => setIsPicking(false)}
        onPicked={photo.pick}
        onPickError={photo.fail}
      />
    </>
  );
}
