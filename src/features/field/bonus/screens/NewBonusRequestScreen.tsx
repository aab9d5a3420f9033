import { useState } from 'react';

import { recordOf } from '@/core/feature/parse';
import { useNav } from '@/core/feature/useNav';
import { isolateNumber } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { bonusPhotoPath } from '@/core/net/bonusPhotoPath';
import { useAuthStore } from '@/core/session/sessionStore';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { OnceRead } from '@/ui/sheet/OnceRead';

import { Err, Hint } from '../../kit/captions';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { tell } from '../../kit/failureText';
import { Notice } from '../../kit/Notice';
import { useBackPress } from '../../kit/useBackPress';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { bonusRequestPath } from '../../links';
import { addItems, fileRequest, requestIdOf } from '../data/bonusWrites';
import { removePhotos, uploadProofs } from '../data/uploadProofs';
import { useBonusBrands } from '../data/useBonusBrands';
import { stepRefusal } from '../model/bonusWords';
import { asFiled, BONUS_STEPS, EMPTY_DRAFT, itemsIn, missingIn, requestRow } from '../model/requestDraft';
import { useProofs } from '../parts/ProofPhotos';
import { BrandTypeStep, ClientStep, ItemsStep, ReviewStep } from '../parts/requestSteps';

const LAST = BONUS_STEPS.length - 1;
const ITEMS = 2;

/** Asks for free goods, in four steps. It needs the internet at the end; until then the draft lives here alone. */
export function NewBonusRequestScreen() {
  const t = useT();
  const nav = useNav();
  const brands = useBonusBrands();
  const write = useFieldWrite('bonusApp.saveFailed', stepRefusal(t));
  const [step, setStep] = useState(0);
  const [draft, setDraft] = useState(EMPTY_DRAFT);
  const proofs = useProofs();
  const { photos } = proofs;
  // the request is there and its items are not: only they can still change
  const [filed, setFiled] = useState<{ readonly id: string; readonly isAsSent: boolean } | null>(null);
  const first = filed === null ? 0 : ITEMS;
  const missing = missingIn(draft, step);

  /** The request that waits for its items. */
  async function file(): Promise<string | null> {
    const { user } = useAuthStore.getState();
    const requestedBy = String(user?.tg_user_id ?? user?.id);
    const row = requestRow(draft, requestedBy);
    if (!user || !row) return null;
    const upload = () =>
      uploadProofs(photos, {
        context: 'TARVO · BONUS',
        subtitle: brands.find(({ id }) => id === row.brand_id)?.name,
        pathOf: (index) => bonusPhotoPath(row.brand_id, requestedBy, index),
      });
    const end = await write.send(fileRequest(row, photos, upload));
    // decided meanwhile, it takes no more items: the notice tells of it, and the next press files another one
    if (end?.kind === 'earlier' && recordOf(end.answer)['status'] !== 'pending') return null;
    const isEarlier = end?.kind === 'earlier' && !end.isSame;
    // also the same one from a form that was closed: what is found has no items yet
    const id = end?.kind === 'done' || end?.kind === 'earlier' ? requestIdOf(end.answer) : null;
    if (id) setFiled({ id, isAsSent: !isEarlier });
    if (!id || !isEarlier) return id;
    // the items of this draft may be another brand's, or for another client
    const there = asFiled(draft, recordOf(end.answer));
    setDraft(there);
    if (missingIn(there, ITEMS)) setStep(ITEMS);
    write.refuse(null);
    return null;
  }
  async function handleSubmit(): Promise<void> {
    const id = filed?.id ?? (await file());
    if (!id) return;
    const end = await write.send(addItems(id, itemsIn(draft)));
    if (end?.kind !== 'done' && end?.kind !== 'earlier') return;
    removePhotos(photos);
    nav.replace(bonusRequestPath(id));
    if (end.kind === 'earlier') tell(t('bonusApp.earlier'), t('bonusApp.earlierBody'));
  }
  function back(): void {
    if (write.busy || proofs.isTaking) return;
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
          <Err text={step === LAST && write.notice} />
          <Hint text={missing && t(`bonusApp.need_${missing}`)} />
          <OnceRead of={step}>
            {step < LAST ? (
              <GlassCta label={t('bonusApp.next')} disabled={missing !== null} onPress={() => setStep(step + 1)} />
            ) : (
              <GlassCta
                icon="paper-plane"
                label={t(write.busy ? 'bonusApp.sending' : 'bonusApp.submit')}
                disabled={write.busy || proofs.isTaking}
                onPress={() => void handleSubmit()}
              />
            )}
          </OnceRead>
        </>
      }
    >
      <CrmScroll key={step}>
        {filed !== null && !write.busy && (
          <Notice warn text={t(filed.isAsSent ? 'bonusApp.itemsMissing' : 'bonusApp.filedEarlier')} />
        )}
        {step === 0 && <BrandTypeStep draft={draft} setDraft={setDraft} brands={brands} />}
        {step === 1 && <ClientStep draft={draft} setDraft={setDraft} />}
        {step === ITEMS && <ItemsStep draft={draft} setDraft={setDraft} />}
        {step === LAST && <ReviewStep draft={draft} brands={brands} proofs={filed === null ? proofs : null} />}
      </CrmScroll>
    </CrmPage>
  );
}
