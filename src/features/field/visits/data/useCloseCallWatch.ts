/*
 * Two effects cooperate through a stored anchor: the first records which visit is being watched,
 * the second passes each position to onFix and shows a reminder when one is due. Both need a
 * signed-in owner, a start time and a visit in progress.
 */
import { useEffect } from 'react';

import { useT } from '@/core/lang/useT';

import { useFieldUser } from '../../base/fieldUser';
import { onFix, readAnchor, showCloseCallReminder, startCallWatch } from '../../workday/callWatch';
import type { CrmVisit } from '../../workday/crmVisit';
import { gpsPointOf, VISIT_WATCH_OPTIONS } from '../../workday/positions';
import { watchIfAllowed } from '../../workday/watchIfAllowed';

/** Feeds the reminder to close a visit while `visit` is open. The anchor outlasts the screen. */
export function useCloseCallWatch(visitKey: string, visit: CrmVisit, name: string): void {
  const t = useT();
  const { id: ownerId } = useFieldUser();
  const { client_id: clientId, started_at: start, start_lat: lat, start_lng: lng } = visit;
  const isWanted = ownerId !== '' && start !== '' && visit.status === 'in-progress';

  useEffect(() => {
    // An anchor already kept for this visit is left as it is, so coming back to the screen or a
    // changed name does not start it anew.
    if (!isWanted || readAnchor(ownerId)?.visitId === visitKey) return;
    const words = { title: t('visitRules.closeReminder.title'), body: t('visitRules.closeReminder.body', { name }) };
    startCallWatch(ownerId, { visitId: visitKey, clientId, startedAt: Date.parse(start), lat, lng, ...words });
  }, [isWanted, ownerId, visitKey, clientId, start, lat, lng, name, t]);

  useEffect(() => {
    if (!isWanted) return undefined;
    return watchIfAllowed(VISIT_WATCH_OPTIONS, (position) => {
      const due = onFix(ownerId, gpsPointOf(position));
      if (due) void showCloseCallReminder(due);
    });
  }, [isWanted, ownerId]);
}
