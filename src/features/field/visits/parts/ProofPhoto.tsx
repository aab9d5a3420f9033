import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { files } from '@/platform/files/files';

import { ClinicPhotoCard } from '../../kit/ClinicPhotoCard';
import { failedLine } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import type { SignShot } from '../../kit/signShot';
import { useRefusedPhotos } from '../../workday/visitReads';
import { keepPhoto } from '../data/keepPhoto';
import type { PhotoKind } from '../model/endOfVisit';

interface Props {
  kind: PhotoKind;
  visitId: string;
  isTaken: boolean;
  missing: boolean;
  onTaken: () => void;
}

/**
 * The photo that a visit cannot end without. Once the phone has it, a line stands in its place: what the server says of it
 * later keeps no visit open.
 */
export function ProofPhoto({ kind, visitId, isTaken, missing, onTaken }: Props) {
  const t = useT();
  const [failure, setFailure] = useState<unknown>(null);
  const refused = useRefusedPhotos(visitId);
  const prefix = kind === 'clinic' ? 'visit.clinicPhoto' : 'visitRules.placePhoto';
  function keep(shot: SignShot): void {
    setFailure(null);
    try {
      keepPhoto(visitId, shot, kind);
      files.removeUri(shot.uri);
      onTaken();
    } catch (error) {
      setFailure(error);
    }
  }
  if (isTaken) {
    return (
      <FileCard>
        <IconRow
          icon={refused > 0 ? 'warning' : 'checkmark-circle'}
          tone={refused > 0 ? 'amber' : 'green'}
          title={t(`${prefix}.title`)}
          sub={refused > 0 ? t('visits.photos.failed', { n: refused }) : t('visit.photoTaken')}
        />
      </FileCard>
    );
  }
  const error = failedLine(t, 'visit.photoFailed', failure) ?? (missing ? t(`${prefix}.required`) : null);
  return (
    <ClinicPhotoCard title={t(`${prefix}.title`)} hint={t(`${prefix}.hint`)} uri={null} error={error} onShot={keep} />
  );
}
