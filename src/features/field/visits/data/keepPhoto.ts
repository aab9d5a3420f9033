import type { SignShot } from '../../kit/signShot';
import { persistVisitPhoto, queuePhotoForServerVisit } from '../../workday/visitMedia';

type Shot = Pick<SignShot, 'uri' | 'lat' | 'lng' | 'takenAt'> & Partial<SignShot>;

/** When it returns, the photo is in the queue and the caller's file may go. */
export function keepPhoto(visitId: string, { accuracy, ...shot }: Shot, kind?: string): void {
  const isWithVisit = persistVisitPhoto({ visitIdOrServerId: visitId, ...shot, accuracyM: accuracy, kind });
  if (!isWithVisit) queuePhotoForServerVisit(visitId, shot);
}
