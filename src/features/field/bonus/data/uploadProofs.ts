import type { Point } from '@/core/format/metresBetween';
import { uploadToStorage } from '@/core/net/direct';
import { captureSession } from '@/core/session/sessionSnapshot';
import { useAuthStore } from '@/core/session/sessionStore';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';
import { files } from '@/platform/files/files';

import { type MaybePoint, pointOf } from '../../base/distance';
import { demandSameSession } from '../../base/fieldUser';
import { type WatermarkMeta, watermarkPhoto } from '../../kit/watermarkPhoto';
import { allowLocation, getFastPosition, gpsPointOf } from '../../workday/positions';

/** One from the camera knows when and where it was taken; one from the library gets the time and place of sending. */
export interface ProofPhoto extends MaybePoint {
  readonly uri: string;
  readonly takenAt?: string;
}

/** Null without a permission or a fix: neither a request nor a proof waits for a place. */
async function placeNow(): Promise<Point | null> {
  try {
    return (await allowLocation()) ? pointOf(gpsPointOf(await getFastPosition())) : null;
  } catch {
    return null;
  }
}

interface Stamp extends Pick<WatermarkMeta, 'context' | 'subtitle'> {
  readonly pathOf: (index: number) => string;
}

export interface SentProofs {
  /** Storage paths, in order. */
  readonly paths: readonly string[];
  /** Where they were sent from. */
  readonly place: Point | null;
}

/** Stamps and uploads them. They stay on the phone: if a later one fails, all are sent again. */
export async function uploadProofs(
  photos: readonly ProofPhoto[],
  { context, subtitle, pathOf }: Stamp,
): Promise<SentProofs> {
  refuseIfViewing(); // before a photo is stamped with the name of somebody who did not take it
  const session = captureSession();
  const repName = useAuthStore.getState().user?.full_name;
  const place = await placeNow();
  const paths: string[] = [];
  for (const { uri, takenAt, ...shot } of photos) {
    const where = takenAt === undefined ? place : pointOf(shot);
    const when = takenAt === undefined ? undefined : new Date(takenAt);
    const stamped = await watermarkPhoto(uri, { context, subtitle, repName, takenAt: when, ...where });
    try {
      demandSameSession(session);
      paths.push(await uploadToStorage({ bucket: 'bonus-photos', path: pathOf(paths.length), uri: stamped }));
    } finally {
      if (stamped !== uri) files.removeUri(stamped);
    }
  }
  return { paths, place };
}

export const removePhotos = (photos: readonly ProofPhoto[]): void => photos.forEach(({ uri }) => files.removeUri(uri));
