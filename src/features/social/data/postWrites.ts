import type { Failure } from '@/core/feature/failureOf';
import { isRecord, oneOf, recordOf, textOf } from '@/core/feature/parse';

import { postRead, POSTS_PATH, publishNowPath, retryPath } from './apiPaths';
import type { Platform } from './platforms';
import { parsePost, type SocialPost } from './socialPost';
import type { SocialSource } from './socialSource';
import { type SocialWriteResult, toResult } from './writeResult';

export const createPost = (source: SocialSource, body: object) =>
  toResult(source.write('POST', POSTS_PATH, body), (answer) => parsePost(recordOf(answer)['post']));

export const patchPost = (source: SocialSource, id: string, patch: object) =>
  toResult(source.write('PATCH', postRead(id), patch), parsePost);

export type PublishResult =
  | { readonly kind: 'publishing'; readonly post: SocialPost }
  | { readonly kind: 'reread' }
  | Failure;

/** The post is further than the screen knew: the next read says how far. */
const OVERTAKEN = new Set([
  'use_retry',
  'already_publishing',
  'already_published',
  'platform_not_failed',
  'not_retryable',
]);

function publishOutcome(result: SocialWriteResult<SocialPost>): PublishResult {
  if (result.kind === 'done') return { kind: 'publishing', post: result.data };
  return result.kind === 'conflict' && OVERTAKEN.has(result.code) ? { kind: 'reread' } : result;
}

export const publishNow = (source: SocialSource, id: string) =>
  toResult(source.write('POST', publishNowPath(id)), parsePost).then(publishOutcome);

export const retryPlatform = (source: SocialSource, id: string, platform: Platform) =>
  toResult(source.write('POST', retryPath(id), { platform }), parsePost).then(publishOutcome);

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

export const deletePost = (source: SocialSource, id: string) =>
  toResult(source.write('DELETE', postRead(id)), deleteOutcome);
