import { useT } from '@/core/lang/useT';
import { files } from '@/platform/files/files';

import { ClinicPhotoCard } from '../../kit/ClinicPhotoCard';
import { failedLine } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { Waiting } from '../../kit/Notice';
import type { SignShot } from '../../kit/signShot';
import { useSave } from '../../kit/useSave';
import { savePhoto } from '../data/savePhoto';
import type { PhotoKind } from '../model/endOfVisit';

interface Props {
  kind: PhotoKind;
  visitId: string;
  isTaken: boolean;
  missing: boolean;
  onTaken: () => void;
}

/** The photo that a visit cannot end without. Once it is safe, a line stands in its place. */
export function ProofPhoto({ kind, visitId, isTaken, missing, onTaken }: Props) {
  const [t, save] = [useT(), useSave()];
  const prefix = kind === 'clinic' ? 'visit.clinicPhoto' : 'visitRules.placePhoto';
  const keep = (shot: SignShot) =>
    save.run(() => savePhoto(visitId, shot, kind).finally(() => files.removeUri(shot.uri)), onTaken);
  if (save.busy) return <Waiting />;
  if (isTaken) {
    return (
      <FileCard>
        <IconRow icon="checkmark-circle" tone="green" title={t(`${prefix}.title`)} sub={t('visit.photoTaken')} />
      </FileCard>
    );
  }
  const error = failedLine(t, 'visit.photoFailed', save.error) ?? (missing ? t(`${prefix}.required`) : null);
  return (
    <ClinicPhotoCard title={t(`${prefix}.title`)} hint={t(`${prefix}.hint`)} uri={null} error={error} onShot={keep} />
  );
}
