import { isolate } from '@/core/format/bidi';
import { formatBytes } from '@/core/format/formatBytes';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import type { IntentOutcome } from '@/core/net/putByIntent';
import type { InvalidField } from '@/core/sync/pull/readState';

import { firstRefusal, type RefusalRule } from '../desk/failureText';
import { type PickedMedia, READY_POST_FILES_MAX, READY_POST_MAX_MB, readyPostRefusal } from '../desk/fileLimits';

/** A file that is on the server, as the post names it. */
export interface ReadyUpload {
  readonly file_name: string;
  readonly mime_type: string;
  readonly size_bytes: number;
  readonly path: string;
}

export type ReadyFileProblem =
  | 'file_type'
  | 'file_size'
  | 'not_yours'
  | 'duplicate'
  | 'offline'
  | 'not_uploaded'
  | 'failed';

export interface ReadyFileItem {
  readonly key: string;
  readonly file: PickedMedia;
  /** "failed" can be tried again, "refused" cannot. */
  readonly state: 'waiting' | 'uploading' | 'done' | 'failed' | 'refused';
  readonly progress: number;
  readonly uploaded: ReadyUpload | null;
  readonly problem: ReadyFileProblem | null;
}

const FINAL: ReadonlySet<ReadyFileProblem> = new Set(['file_type', 'file_size', 'duplicate'] as const);

const withProblem = (item: ReadyFileItem, problem: ReadyFileProblem): ReadyFileItem => ({
  ...item,
  state: FINAL.has(problem) ? 'refused' : 'failed',
  progress: 0,
  uploaded: null,
  problem,
});

export function waitingItem(key: string, file: PickedMedia): ReadyFileItem {
  const item: ReadyFileItem = { key, file, state: 'waiting', progress: 0, uploaded: null, problem: null };
  const refusal = readyPostRefusal(file);
  return refusal ? withProblem(item, refusal) : item;
}

/** The picked files that the list has room for. Two with the same name and size are one. */
export function addReadyFiles(list: readonly ReadyFileItem[], picked: readonly PickedMedia[], newKey: () => string) {
  const added: ReadyFileItem[] = [];
  const skipped = { duplicates: 0, overLimit: 0 };
  for (const file of picked) {
    const held = [...list, ...added];
    if (held.some((item) => item.file.name === file.name && item.file.size === file.size)) skipped.duplicates++;
    else if (held.length >= READY_POST_FILES_MAX) skipped.overLimit++;
    else added.push(waitingItem(newKey(), file));
  }
  return { added, ...skipped };
}

const PROBLEMS: readonly RefusalRule<ReadyFileProblem>[] = [
  [/./, 'too_large', 'file_size'],
  [/./, 'duplicate_file', 'duplicate'],
  [/./, 'not_uploaded', 'not_uploaded'],
  [/(^|\.)path$/, null, 'not_yours'],
  [/(^|\.)(file|mime_type)$/, null, 'file_type'],
];

export function readyFileAfter(item: ReadyFileItem, outcome: IntentOutcome): ReadyFileItem {
  const { name, mime, size } = item.file;
  if (outcome.kind === 'ok')
    return {
      ...item,
      state: 'done',
      progress: 1,
      problem: null,
      uploaded: { file_name: name, mime_type: mime, size_bytes: size, path: outcome.path },
    };
  if (outcome.kind === 'aborted' || outcome.kind === 'offline')
    return withProblem(item, outcome.kind === 'offline' ? 'offline' : 'failed');
  return withProblem(
    item,
    firstRefusal(outcome.fields.slice(0, 1), PROBLEMS) ??
      (outcome.code === 'upload_failed' ? 'not_uploaded' : 'failed'),
  );
}

/** A refusal names a file by its place among `sentKeys`; the list may have changed since. */
export const applyFileProblems = (
  list: readonly ReadyFileItem[],
  sentKeys: readonly string[],
  fields: readonly InvalidField[],
) =>
  list.map((item) => {
    const own = fields.filter(({ field }) => field.startsWith(`files.${sentKeys.indexOf(item.key)}.`));
    return own.length > 0 ? withProblem(item, firstRefusal(own, PROBLEMS) ?? 'failed') : item;
  });

const PROBLEM_KEYS = {
  file_type: 'design.ready_file_type',
  file_size: 'design.error_file_over_mb',
  not_yours: 'design.error_file_not_yours',
  offline: 'design.ready_post_send_note',
  duplicate: 'design.ready_file_duplicate',
  not_uploaded: 'design.ready_file_not_uploaded',
  failed: 'services.couldnt_send',
} as const;

export function readyFileLine({ t }: ViewContext, { file, state, problem }: ReadyFileItem): string | null {
  return joined(
    file.size > 0 && isolate(formatBytes(file.size)),
    problem ? t(PROBLEM_KEYS[problem], { mb: READY_POST_MAX_MB }) : state === 'done' && t('design.ready_post_uploaded'),
  );
}
