import { pointOf } from '../../base/distance';
import { reportWrongLocation } from '../../clientbook/clientChanges';
import { isLocated } from '../../kit/signShot';
import { getLocalVisit } from '../../workday/localVisits';

/** Asks a manager to move the client's pin to where the visit's photo was taken. False without such a photo. */
export function reportPin(visitId: string): boolean {
  const visit = getLocalVisit(visitId)?.data;
  const photo = visit?.photos.findLast(({ accuracy_m: accuracy, ...place }) => isLocated({ ...place, accuracy }));
  const point = photo && pointOf(photo);
  if (!visit || !point) return false;
  const proof = { photoUuid: photo.client_uuid, attachOpId: photo.attach_op_id };
  reportWrongLocation({ clientId: visit.client_id, ...point, ...proof });
  return true;
}
