import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { pathOf } from '@/core/net/paths';
import { captureSession, sessionStillCurrent } from '@/core/session/sessionSnapshot';

import { invalidate } from '../../base/invalidate';
import { keepCorrectedEnd } from '../../workday/localVisits';
import { findVisit } from '../../workday/visitReads';

/** The server takes one. The visit is read anew also after a failure: the answer alone may have been lost. */
export function correctEnd(visitId: string, endedAt: string, reason: string): OnlineWrite {
  const session = captureSession();
  return {
    method: 'POST',
    path: pathOf('/field/visits', visitId, 'correct-end'),
    body: { ended_at: endedAt, reason: reason.trim() },
    repeat: {
      about: visitId,
      says: { ended_at: endedAt },
      async list() {
        const visit = await findVisit(visitId);
        return visit.metadata['end_corrected'] ? [visit] : [];
      },
      isOnly: true,
    },
    after({ kind }) {
      if (kind === 'done' && sessionStillCurrent(session)) keepCorrectedEnd(visitId, endedAt);
      invalidate('crm-visit', 'crm-visits-feed', 'crm-client-visits');
    },
  };
}
