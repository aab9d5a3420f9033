import { uploadToStorage } from '@/core/net/direct';
import { captureSession } from '@/core/session/sessionSnapshot';
import { useAuthStore } from '@/core/session/sessionStore';
import { isoTime } from '@/core/storage/vault';
import { newUuid } from '@/core/sync/outbox/outbox';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';

import type { MaybePoint } from '../../base/distance';
import { demandSameSession, demandSignedInId } from '../../base/fieldUser';
import type { SignShot } from '../../kit/signShot';
import { watermarkPhoto } from '../../kit/watermarkPhoto';
import { getFastPosition, gpsPointOf } from '../../workday/positions';
import { persistVisitPhoto } from '../../workday/visitMedia';
import { recordVisitPhoto } from '../../workday/visitWrites';

type Shot = Pick<SignShot, 'uri' | 'lat' | 'lng' | 'takenAt'> & Partial<SignShot>;

/** Queued for a visit that the phone has, else uploaded now. Afterwards the caller's file may go. */
export async function savePhoto(visitId: string, { accuracy, ...shot }: Shot, kind?: string): Promise<void> {
  if (persistVisitPhoto({ visitIdOrServerId: visitId, ...shot, accuracyM: accuracy, kind })) return;
  // an upload replaces what has its name
  const path = `${demandSignedInId()}/${visitId}/${newUuid()}.jpg`;
  await uploadToStorage({ bucket: 'visit-photos', path, uri: shot.uri });
  await recordVisitPhoto({ visitId, storagePath: path, lat: shot.lat, lng: shot.lng });
}

/** With the stamp. No position stops it. */
export async function uploadOne(visitId: string, uri: string): Promise<void> {
  const [session, takenAt] = [captureSession(), isoTime(clock.now())];
  const { lat = null, lng = null } = await getFastPosition().then(gpsPointOf, (): MaybePoint => ({}));
  const repName = useAuthStore.getState().user?.full_name;
  const stamped = await watermarkPhoto(uri, { context: 'TARVO · VISIT', lat, lng, repName });
  try {
    demandSameSession(session);
    await savePhoto(visitId, { uri: stamped, lat, lng, takenAt });
  } finally {
    if (stamped !== uri) files.removeUri(stamped);
  }
}
