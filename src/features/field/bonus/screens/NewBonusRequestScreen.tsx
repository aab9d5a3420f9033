import { useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { isolateNumber } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { bonusPhotoPath } from '@/core/net/bonusPhotoPath';
import { useAuthStore } from '@/core/session/sessionStore';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { Err, Hint } from '../../kit/captions';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { Notice } from '../../kit/Notice';
import { useBackPress } from '../../kit/useBackPress';
import { useSave } from '../../kit/useSave';
import { bonusRequestPath } from '../../links';
import { useCreateBonusRequest } from '../data/bonusWrites';
import { type ProofPhoto, removePhotos, uploadProofs } from '../data/uploadProofs';
import { useBonusBrands } from '../data/useBonusBrands';
import { bonusFailure } from '../model/bonusWords';
import { BONUS_STEPS, EMPTY_DRAFT, itemsIn, missingIn, requestRow } from '../model/requestDraft';
import { BrandTypeStep, ClientStep, ItemsStep, ReviewStep } from '../parts/requestSteps';

const LAST = BONUS_STEPS.length - 1;
const ITEMS = 2;

/** Asks for free goods, in four steps. It needs the internet at the end; until then the draft lives here alone. */
export function NewBonusRequestScreen() {
  const [t, nav, save, brands] = [useT(), useNav(), useSave(), useBonusBrands()];
  const { mutateAsync: create } = useCreateBonusRequest();
  const [step, setStep] = useState(0);
  const [draft, setDraft] = useState(EMPTY_DRAFT);
  const [photos, setPhotos] = useState<readonly ProofPhoto[]>([]);
  // the request is there and its items are not: only they can still change
  const [filed, setFiled] = useState<string | null>(null);
  const first = filed === null ? 0 : ITEMS;
  const missing = missingIn(draft, step);

  async function send(): Promise<string | null> {
    const { user } = useAuthStore.getState();
    const { brand_id: brandId } = draft;
    if (!user || !brandId) return null;
    const items = itemsIn(draft);
    if (filed !== null) return (await create({ request: filed, items })).id;
    const requestedBy = String(user.tg_user_id ?? user.id);
    const { paths, place } = await uploadProofs(photos, {
      context: 'TARVO · BONUS',
      subtitle: brands.find(({ id }) => id === brandId)?.name,
      pathOf: (index) => bonusPhotoPath(brandId, requestedBy, index),
    });
    const request = requestRow(draft, { photos: paths, place, requestedBy });
    return request && (await create({ request, items, onFiled: setFiled })).id;
  }
  function handleSubmit(): void {
    save.run(send, (id) => {
      if (id === null) return;
      removePhotos(photos);
      nav.replace(bonusRequestPath(id));
    });
  }
  function back(): void {
    if (save.busy) return;
    if (step > first) setStep(step - 1);
    else nav.back();
  }
  useBackPress(back);

  const title = BONUS_STEPS[step] ?? BONUS_STEPS[0];
  return (
    <CrmPage
      title={t('bonusApp.go_new')}
      sub={joined(isolateNumber(`${step + 1} / ${BONUS_STEPS.length}`), t(title))}
      onBack={back}
      footer={
        <>
          <Err text={step === LAST && save.error !== null && bonusFailure(t, save.error)} />
          <Hint text={missing && t(`bonusApp.need_${missing}`)} />
          {step < LAST ? (
            <GlassCta label={t('bonusApp.next')} disabled={missing !== null} onPress={() => setStep(step + 1)} />
          ) : (
            <GlassCta
              icon="paper-plane"
              label={t(save.busy ? 'bonusApp.sending' : 'bonusApp.submit')}
              disabled={save.busy}
              onPress={handleSubmit}
            />
          )}
        </>
      }
    >
      <CrmScroll key={step}>
        {filed !== null && !save.busy && <Notice warn text={t('bonusApp.itemsMissing')} />}
        {step === 0 && <BrandTypeStep draft={draft} setDraft={setDraft} brands={brands} />}
        {step === 1 && <ClientStep draft={draft} setDraft={setDraft} />}
        {step === ITEMS && <ItemsStep draft={draft} setDraft={setDraft} />}
        {step === LAST && (
          <ReviewStep draft={draft} brands={brands} photos={photos} setPhotos={filed === null ? setPhotos : null} />
        )}
      </CrmScroll>
    </CrmPage>
  );
}
