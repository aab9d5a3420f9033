import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { isRecord, oneOf, recordOf, textOf } from '@/core/feature/parse';
import { readNow } from '@/core/feature/readNow';
import { serverNow } from '@/core/net/serverTime';

import { postRead, POSTS_PATH, publishNowPath, retryPath } from './apiPaths';
import { plainWrite } from './plainWrite';
import type { Platform } from './platforms';
import type { SocialSource } from './socialSource';

interface NewPost {
  readonly brand_id: string;
  readonly platforms: readonly string[];
  readonly caption?: string;
  readonly media_items: readonly { readonly type: string }[];
  /** None for one that is to go out at once. */
  readonly scheduled_at?: string;
  readonly tags?: readonly string[];
  readonly ig_collaborators?: readonly string[];
}

/** As `says` has it: only a post that waits for its hour has one. */
async function readPost(source: SocialSource, answer: unknown) {
  const { id } = recordOf(recordOf(answer)['post']);
  const post = recordOf(recordOf(await readNow(source, postRead(String(id)), recordOf))['post']);
  const isAhead = Date.parse(String(post['scheduled_at'])) > serverNow();
  return { ...post, scheduled_at: isAhead ? post['scheduled_at'] : null };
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
  create: (source: SocialSource, body: NewPost): OnlineWrite => ({
    method: 'POST',
    path: POSTS_PATH,
    body,
    repeat: {
      about: body.brand_id,
      key: 'client_uuid',
      says: {
        platforms: body.platforms,
        caption: body.caption,
        media_items: body.media_items.map(({ type }) => ({ type })),
        scheduled_at: body.scheduled_at,
        tags: body.tags,
        ig_collaborators: body.ig_collaborators,
      },
      read: (answer) => readPost(source, answer),
    },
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
