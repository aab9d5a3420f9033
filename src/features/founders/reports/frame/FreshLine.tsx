/*
 * Shows a note on the age of a report's data, worded against the present time, or nothing when
 * there is no freshness or no copy for it.
 */
import { useNow } from '@/core/feature/useNow';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { IconNote } from '../../kit/IconNote';
import type { SourceFreshness } from '../../report-wire/envelope';
import { freshnessCopy } from '../../report-wire/reportCopy';

/** How new a report's data is. */
export function FreshLine({ freshness }: { freshness: SourceFreshness | null | undefined }) {
  const { lang, r } = useBoardCopy();
  const now = useNow();
  const copy = freshness && freshnessCopy(freshness, lang, now);
  return copy ? <IconNote icon="clock" text={r(copy)} /> : null;
}
