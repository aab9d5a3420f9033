/*
 * Runs the making of one paper or workbook and keeps a busy flag and an error text for the screen.
 */
import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import type { TextKey } from '@/core/lang/i18n';

import type { Say } from '../data/sayer';

type Outcome = 'shared' | 'printed' | 'failed';

/** One paper or workbook at a time, and whether the last one failed. */
export function useExport() {
  const { busy, run } = useSend();
  const [error, setError] = useState<TextKey | null>(null);
  async function start(make: () => Promise<Outcome>): Promise<void> {
    setError(null);
    // A rejected promise counts as 'failed', so both ways to fail show the same text; other
    // results leave the error cleared.
    if ((await run(() => make().catch(() => 'failed'))) === 'failed') setError('collect.err_generic');
  }
  return { busy, error, start: (make: () => Promise<Outcome>) => void start(make) };
}

export const viewerLabels = (t: Say) => ({
  close: t('collect.close'),
  share: t('collect.share'),
  failed: t('collect.err_generic'),
});
