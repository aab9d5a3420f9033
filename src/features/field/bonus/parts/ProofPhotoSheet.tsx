import { useT } from '@/core/lang/useT';
import { bonusPhotoPath } from '@/core/net/bonusPhotoPath';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { demandSignedInId } from '../../base/fieldUser';
import { Err } from '../../kit/captions';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { tell } from '../../kit/failureText';
import { useBackPress } from '../../kit/useBackPress';
import { useFieldWrite } from '../../kit/useFieldWrite';
import type { BonusRequest } from '../data/bonusRecords';
import { handOver, type ProofMode } from '../data/bonusWrites';
import { removePhotos, uploadProofs } from '../data/uploadProofs';
import { stepRefusal } from '../model/bonusWords';
import { ProofPhotos, useProofs } from './ProofPhotos';

interface Props {
  mode: ProofMode;
  request: Pick<BonusRequest, 'id' | 'brand_id'>;
  onClose: () => void;
}

/** Proofs are numbered from here, the photos of the request from 0. */
const FIRST_PROOF = 100;
const CONTEXTS = { deliver: 'TARVO · DELIVERED', receive: 'TARVO · RECEIVED' } as const;

/** Records that the goods were handed over. It takes the screen's place: in a sheet Android may draw the camera black. */
export function ProofPhotoSheet({ mode, request: { id, brand_id: brandId }, onClose }: Props) {
  const t = useT();
  const write = useFieldWrite('bonusApp.saveFailed', stepRefusal(t));
  const proofs = useProofs();
  const { photos } = proofs;
  const back = () => !write.busy && onClose();
  useBackPress(back);

  async function handleSubmit(): Promise<void> {
    if (photos.length === 0) return tell(t('bonusApp.photoRequired'));
    const employee = demandSignedInId();
    const pathOf = (index: number) => bonusPhotoPath(brandId, employee, FIRST_PROOF + photos.length + index);
    const upload = () => uploadProofs(photos, { context: CONTEXTS[mode], pathOf });
    const end = await write.send(handOver(mode, { requestId: id, employee }, photos, upload));
    if (end?.kind === 'earlier') return write.refuse(t('bonusApp.changed'));
    if (end?.kind !== 'done') return;
    removePhotos(photos);
    onClose();
  }
  return (
    <CrmPage
      title={t(`bonusApp.${mode}`)}
      onBack={back}
      footer={
        <>
          <Err text={write.notice} />
          <GlassCta
            icon="checkmark"
            label={t(write.busy ? 'bonusApp.sending' : 'bonusApp.sendProof')}
            disabled={write.busy || proofs.isTaking}
            onPress={() => void handleSubmit()}
          />
        </>
      }
    >
      <CrmScroll>
        <ProofPhotos title={t('bonusApp.proof')} proofs={proofs} />
      </CrmScroll>
    </CrmPage>
  );
}
