import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { pathOf } from '@/core/net/paths';
import { captureSession, sessionStillCurrent } from '@/core/session/sessionSnapshot';

import { invalidate } from '../../base/invalidate';
import type { CrmVisit } from '../../workday/crmVisit';
import { keepCorrectedEnd } from '../../workday/localVisits';
import { findVisit } from '../../workday/visitReads';

interface Correction {
  readonly ended_at: string;
  readonly reason: string;
}

/** The server takes one. The visit is read anew also after a failure: the answer alone may have been lost. */
export function correctEnd(visitId: string, endedAt: string, reason: string): OnlineWrite<Correction> {
  const session = captureSession();
  const isIt = ({ ended_at }: CrmVisit, sent: Correction) => Date.parse(ended_at ?? '') === Date.parse(sent.ended_at);
  return {
    method: 'POST',
    path: pathOf('/field/visits', visitId, 'correct-end'),
    body: { ended_at: endedAt, reason: reason.trim() },
    repeat: {
      about: visitId,
      async look(sent) {
        const visit = await findVisit(visitId);
        return isIt(visit, sent) ? visit : null;
      },
    },
    after({ kind }) {
      if (kind === 'done' && sessionStillCurrent(session)) keepCorrectedEnd(visitId, endedAt);
      invalidate('crm-visit', 'crm-visits-feed', 'crm-client-visits');
    },
  };
}
