import type { JsonRecord } from '@/core/feature/parse';
import { newUuid } from '@/core/sync/outbox/outbox';

import { crmPost } from '../../base/crmBff';
import { sendOrQueue, type SentOrQueued } from '../../base/sendOrQueue';

/**
 * Posts the fields under a new client UUID, or queues the very same request: without an answer, behind the creation of
 * `clientId`, or behind an unsent post to that path.
 */
export function postOrQueue(
  entity: string,
  path: string,
  fields: JsonRecord,
  { clientId }: { readonly clientId?: string | null } = {},
): Promise<SentOrQueued> {
  const body = { ...fields, client_uuid: newUuid() };
  const row = { entity, operation: 'crm_bff_post', payload: { path, body }, clientUuid: body.client_uuid } as const;
  return sendOrQueue(() => crmPost(path, body), { ...row, clientId });
}
