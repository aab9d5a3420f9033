import type { OnlineWrite } from '@/core/feature/onlineWrite';

import { sendOrQueue } from '../../base/sendOrQueue';

/** What a server makes once for a client UUID. */
type Post<Body extends object> = Pick<OnlineWrite<Body>, 'path' | 'body' | 'repeat' | 'along' | 'after'>;

/** Without an answer, behind the creation of `clientId`, or behind an unsent post to that path the very same request is queued. */
export const postOrQueue = <Body extends object>(
  entity: string,
  post: Post<Body>,
  clientId?: string | null,
): OnlineWrite<Body> => ({
  ...post,
  method: 'POST',
  ...sendOrQueue((path, body) => ({ entity, operation: 'crm_bff_post', payload: { path, body } }), clientId),
});
