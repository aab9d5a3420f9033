import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { bonusPhotoPath } from '@/core/net/bonusPhotoPath';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { demandSignedInId } from '../../base/fieldUser';
import { Err } from '../../kit/captions';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { tell } from '../../kit/failureText';
import { useBackPress } from '../../kit/useBackPress';
import { useSave } from '../../kit/useSave';
import type { BonusRequest } from '../data/bonusRecords';
import { useMarkDelivered, useMarkReceived } from '../data/bonusWrites';
import { type ProofPhoto, removePhotos, uploadProofs } from '../data/uploadProofs';
import { bonusFailure } from '../model/bonusWords';
import { ProofPhotos } from './ProofPhotos';

export type ProofMode = 'deliver' | 'receive';

interface Props {
  mode: ProofMode;
  request: Pick<BonusRequest, 'id' | 'brand_id'>;
  onClose: () => void;
}

/** Proofs are numbered from here, the photos of the request from 0. */
const FIRST_PROOF = 100;

/** Records that the goods were handed over. It takes the screen's place: in a sheet Android may draw the camera black. */
export function ProofPhotoSheet({ mode, request: { id, brand_id: brandId }, onClose }: Props) {
  const [t, save] = [useT(), useSave()];
  const [delivered, received] = [useMarkDelivered(), useMarkReceived()];
  const [photos, setPhotos] = useState<readonly ProofPhoto[]>([]);
  const back = () => !save.busy && onClose();
  useBackPress(back);

  async function send(): Promise<void> {
    const [context, step] =
      mode === 'deliver' ? ['TARVO · DELIVERED', delivered] : (['TARVO · RECEIVED', received] as const);
    const employee = demandSignedInId();
    const pathOf = (index: number) => bonusPhotoPath(brandId, employee, FIRST_PROOF + photos.length + index);
    const { paths, place } = await uploadProofs(photos, { context, pathOf });
    await step.mutateAsync({ requestId: id, photos: paths, ...place });
  }
  function handleSubmit(): void {
    if (photos.length === 0) return tell(t('bonusApp.photoRequired'));
    save.run(send, () => {
      removePhotos(photos);
      onClose();
    });
  }
  return (
    <CrmPage
      title={t(`bonusApp.${mode}`)}
      onBack={back}
      footer={
        <>
          <Err text={save.error !== null && `${t('bonusApp.saveFailed')}: ${bonusFailure(t, save.error)}`} />
          <GlassCta
            icon="checkmark"
            label={t(save.busy ? 'bonusApp.sending' : 'bonusApp.sendProof')}
            disabled={save.busy}
            onPress={handleSubmit}
          />
        </>
      }
    >
      <CrmScroll>
        <ProofPhotos title={t('bonusApp.proof')} photos={photos} setPhotos={setPhotos} />
      </CrmScroll>
    </CrmPage>
  );
}
