import type { Translate } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';

import type { SkuRow } from '../clientbook/reorderRhythm';
import { Tag } from '../kit/Tag';

const TONES = { due: 'red', due_no_stock: 'amber', lost: 'gray', active: 'green' } as const;

export const statusText = (t: Translate, s: SkuRow['status']): string | null =>
  s && s !== 'never' ? t(`reorder.status.${s}`) : null;

/** Whether a product is due again. */
export function StatusChip({ s }: { s: SkuRow['status'] }) {
  const label = statusText(useT(), s);
  return s && s !== 'never' && label ? <Tag tone={TONES[s]} label={label} /> : null;
}
