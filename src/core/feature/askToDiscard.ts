import type { TextKey, Translate } from '@/core/lang/i18n';

import { ask } from './ask';
import { getQueued, type QueuedRow } from './queued';
import { toldOf } from './settle';

/** What is lost with a queued change that is deleted. */
export function lossOf(row: QueuedRow): TextKey {
  const told = toldOf(row);
  if (told === 'unsure') return 'sync.queue_discard_unsure';
  if (told === 'filed_earlier') return 'sync.filed_earlier';
  return row.depends_on?.length ? 'sync.queue_discard_body_with_files' : 'sync.queue_discard_body';
}

/** Nothing that waits is deleted without a question. Answers whether it may go. */
export async function askToDiscard(t: Translate, rowId: string): Promise<boolean> {
  const row = getQueued(rowId);
  if (!row) return true;
  const answer = await ask({
    title: t('sync.queue_discard_q'),
    body: t(lossOf(row)),
    buttons: [
      { key: 'keep', label: t('common.cancel'), style: 'cancel' },
      { key: 'discard', label: t('sync.queue_discard'), style: 'destructive' },
    ],
  });
  return answer === 'discard';
}
