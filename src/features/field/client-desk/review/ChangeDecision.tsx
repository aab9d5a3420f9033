import { useT } from '@/core/lang/useT';

import type { ClientChangeRequest } from '../../clientbook/clientChanges';
import { decideClientChange } from '../../clientbook/decisions';
import { parsePhotos, parseRepAt, photoSpot } from '../data/evidence';
import { hasLocation, wantedPlace } from '../model/changeGroups';
import { DecideBar } from './DecideBar';
import { PhotoStrip } from './PhotoStrip';
import { RepPinMap } from './RepPinMap';
import { RequestFacts } from './RequestFacts';
import { SetLocationPanel, useCorrection } from './SetLocationPanel';

/** A request's buttons, under its proof when it is about a pin. `letter` names one pin among several. */
export function ChangeDecision({ c, letter }: { c: ClientChangeRequest; letter?: string }) {
  const t = useT();
  const correction = useCorrection();
  const [photos, repAt, pin] = [parsePhotos(c.photos), parseRepAt(c.rep_at), wantedPlace(c).point];
  const photo = photoSpot(photos);
  const approve = () => decideClientChange({ id: c.id, decision: 'approve', location: correction.location });
  return (
    <>
      {hasLocation(c) && (
        <>
          <PhotoStrip photos={photos} />
          <RequestFacts phone={c.phone} repAt={repAt} photo={photo} pin={pin} />
          <RepPinMap rep={repAt} pin={pin} photo={photo} />
          <SetLocationPanel correction={correction} rep={repAt} photo={photo} />
        </>
      )}
      <DecideBar
        label={letter && t('clientChange.approvePin', { letter })}
        approve={correction.isUnreadable ? null : approve}
        reject={(reason) => decideClientChange({ id: c.id, decision: 'reject', reason })}
      />
    </>
  );
}
