import { useState } from 'react';

import { settle } from '@/core/feature/settle';
import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { files } from '@/platform/files/files';

import { ClinicPhotoCard } from '../../kit/ClinicPhotoCard';
import { failedLine } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { Waiting } from '../../kit/Notice';
import type { SignShot } from '../../kit/signShot';
import { keepPhoto } from '../data/keepPhoto';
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
  const t = useT();
  const send = useSend();
  const [failure, setFailure] = useState<unknown>(null);
  const prefix = kind === 'clinic' ? 'visit.clinicPhoto' : 'visitRules.placePhoto';
  async function keep(shot: SignShot): Promise<void> {
    setFailure(null);
    try {
      const row = keepPhoto(visitId, shot, kind);
      files.removeUri(shot.uri);
      // the server wants it before the end of a visit that it alone has
      const end = await send.run(async () => row && settle(row));
      if (end && end.kind === 'refused') setFailure(new Error(end.code));
      else onTaken();
    } catch (error) {
      setFailure(error);
    }
  }
  if (send.busy) return <Waiting />;
  if (isTaken) {
    return (
      <FileCard>
        <IconRow icon="checkmark-circle" tone="green" title={t(`${prefix}.title`)} sub={t('visit.photoTaken')} />
      </FileCard>
    );
  }
  const error = failedLine(t, 'visit.photoFailed', failure) ?? (missing ? t(`${prefix}.required`) : null);
  return (
    <ClinicPhotoCard
      title={t(`${prefix}.title`)}
      hint={t(`${prefix}.hint`)}
      uri={null}
      error={error}
      onShot={(shot) => void keep(shot)}
    />
  );
}
