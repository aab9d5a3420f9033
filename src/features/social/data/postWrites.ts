import { isMadeSince, type OnlineWrite, says } from '@/core/feature/onlineWrite';
import { isRecord, oneOf, recordOf, textOf } from '@/core/feature/parse';
import { readNow } from '@/core/feature/readNow';

import { postsRead } from '../links';
import { postRead, POSTS_PATH, publishNowPath, retryPath } from './apiPaths';
import { plainWrite } from './plainWrite';
import type { Platform } from './platforms';
import { parsePostsPage } from './socialPost';
import type { SocialSource } from './socialSource';

const HOUR_MS = 3_600_000;

/** Lists are by the time at which a post goes out. */
async function findPost(source: SocialSource, sent: object, since: number) {
  const { brand_id: brandId, scheduled_at: scheduledAt, caption = null, post_type } = recordOf(sent);
  const at = Date.parse(textOf(scheduledAt) ?? '') || since;
  const [from, to] = [at - HOUR_MS, at + HOUR_MS].map((ms) => new Date(ms).toISOString());
  const { items } = await readNow(source, postsRead({ brandId: textOf(brandId), from, to }), parsePostsPage);
  const post = items.find((each) => says(each, { caption, post_type }) && isMadeSince(each.created_at, since));
  return post ? { post } : null;
}

/** The post is further than the screen knew: the read that follows says how far. */
const OVERTAKEN = new Set([
  'use_retry',
  'already_publishing',
  'already_published',
  'platform_not_failed',
  'not_retryable',
]);
function publishing(source: SocialSource, path: string, body?: object): OnlineWrite {
  const write = plainWrite(source, 'POST', path, body);
  return {
    ...write,
    async via() {
      const outcome = await write.via();
      return outcome.kind === 'conflict' && OVERTAKEN.has(outcome.code) ? { kind: 'ok', body: null } : outcome;
    },
  };
}

export const postWrites = {
  create: (source: SocialSource, body: { readonly brand_id: string }): OnlineWrite => ({
    method: 'POST',
    path: POSTS_PATH,
    body,
    repeat: { about: body.brand_id, key: 'client_uuid', look: (sent, since) => findPost(source, sent, since) },
    via: source.write,
  }),
  edit: (source: SocialSource, id: string, patch: object) => plainWrite(source, 'PATCH', postRead(id), patch),
  publishNow: (source: SocialSource, id: string) => publishing(source, publishNowPath(id)),
  retry: (source: SocialSource, id: string, platform: Platform) => publishing(source, retryPath(id), { platform }),
  remove: (source: SocialSource, id: string) => plainWrite(source, 'DELETE', postRead(id)),
};

/** What is still on a page, and has to be taken down there. */
export interface ManualStep {
  readonly platform: Platform | 'both';
  readonly reason: string | null;
}

function manualStep(asked: unknown, facebookFailed: boolean, isUnsupported: boolean): ManualStep | null {
  const { platform, reason } = recordOf(asked);
  const named = oneOf(platform, ['facebook', 'instagram', 'both']);
  if (named) return { platform: named, reason: textOf(reason) };
  if (facebookFailed) return { platform: isUnsupported ? 'both' : 'facebook', reason: 'delete_failed' };
  return isUnsupported ? { platform: 'instagram', reason: 'unsupported' } : null;
}

/** A post can be gone from the desk and still need a hand on Instagram. */
export function deleteOutcome(answer: unknown) {
  const { removed, manual_action: asked } = recordOf(answer);
  if (!isRecord(removed)) return null;
  const { facebook, instagram } = removed;
  return {
    gone: facebook !== 'failed' && instagram !== 'failed',
    manual: manualStep(asked, facebook === 'failed', instagram === 'unsupported'),
  };
}
