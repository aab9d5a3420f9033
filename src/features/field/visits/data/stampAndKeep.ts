import { captureSession } from '@/core/session/sessionSnapshot';
import { useAuthStore } from '@/core/session/sessionStore';
import { isoTime } from '@/core/storage/vault';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';

import type { MaybePoint } from '../../base/distance';
import { demandSameSession } from '../../base/fieldUser';
import { watermarkPhoto } from '../../kit/watermarkPhoto';
import { getFastPosition, gpsPointOf } from '../../workday/positions';
import { keepPhoto } from './keepPhoto';

/** Keeps a photo with its stamp, also without a position. */
export async function stampAndKeep(visitId: string, uri: string): Promise<void> {
  const [session, takenAt] = [captureSession(), isoTime(clock.now())];
  const { lat = null, lng = null } = await getFastPosition().then(gpsPointOf, (): MaybePoint => ({}));
  const repName = useAuthStore.getState().user?.full_name;
  const stamped = await watermarkPhoto(uri, { context: 'TARVO · VISIT', lat, lng, repName });
  try {
    demandSameSession(session);
    keepPhoto(visitId, { uri: stamped, lat, lng, takenAt });
  } finally {
    if (stamped !== uri) files.removeUri(stamped);
  }
}
