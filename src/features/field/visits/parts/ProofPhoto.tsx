import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { files } from '@/platform/files/files';

import { ClinicPhotoCard } from '../../kit/ClinicPhotoCard';
import { failedLine } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { Notice, Waiting } from '../../kit/Notice';
import type { SignShot } from '../../kit/signShot';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { countKept, keepPhoto, sendKept } from '../data/keepPhoto';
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
  const write = useFieldWrite('visits.photos.kept');
  const [failure, setFailure] = useState<unknown>(null);
  const kept = countKept(visitId);
  const prefix = kind === 'clinic' ? 'visit.clinicPhoto' : 'visitRules.placePhoto';
  async function sendAll(): Promise<void> {
    await sendKept(visitId, write.send);
    if (countKept(visitId) === 0) onTaken();
  }
  async function keep(shot: SignShot): Promise<void> {
    setFailure(null);
    try {
      keepPhoto(visitId, shot, kind);
      files.removeUri(shot.uri);
      await send.run(sendAll);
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
    <>
      {kept > 0 && (
        <Notice
          warn
          text={[t('visits.photos.failed', { n: kept }), write.notice].filter(Boolean).join(' ')}
          onRetry={() => void send.run(sendAll)}
        />
      )}
      <ClinicPhotoCard
        title={t(`${prefix}.title`)}
        hint={t(`${prefix}.hint`)}
        uri={null}
        error={error}
        onShot={(shot) => void keep(shot)}
      />
    </>
  );
}
