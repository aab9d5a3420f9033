import type { SignShot } from '../../kit/signShot';
import { persistVisitPhoto, queuePhotoForServerVisit } from '../../workday/visitMedia';

type Shot = Pick<SignShot, 'uri' | 'lat' | 'lng' | 'takenAt'> & Partial<SignShot>;

/**
 * When it returns, the photo is in the queue and the caller's file may go. Gives the row that adds it to a visit which
 * only the server has; that of the phone's own visit goes with the visit.
 */
export function keepPhoto(visitId: string, { accuracy, ...shot }: Shot, kind?: string): string | null {
  const isWithVisit = persistVisitPhoto({ visitIdOrServerId: visitId, ...shot, accuracyM: accuracy, kind });
  return isWithVisit ? null : queuePhotoForServerVisit(visitId, shot);
}
