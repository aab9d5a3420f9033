import { pathOf } from '@/core/net/paths';
import { captureSession } from '@/core/session/sessionSnapshot';

import { crmPost } from '../../base/crmBff';
import { demandSameSession } from '../../base/fieldUser';
import { invalidate } from '../../base/invalidate';
import { keepCorrectedEnd } from '../../workday/localVisits';

/** Online only. The visit is read anew also after a failure: the answer alone may have been lost. */
export async function correctEnd(visitId: string, endedAt: string, reason: string): Promise<void> {
  const session = captureSession();
  try {
    await crmPost(pathOf('/field/visits', visitId, 'correct-end'), { ended_at: endedAt, reason: reason.trim() });
    demandSameSession(session);
    keepCorrectedEnd(visitId, endedAt);
  } finally {
    invalidate('crm-visit', 'crm-visits-feed', 'crm-client-visits');
  }
}
