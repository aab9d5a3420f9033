import { z } from 'zod';

import { lenient, parseWith } from '@/core/feature/schema';
import type { TextKey } from '@/core/lang/i18n';
import { cryptoUuid } from '@/core/storage/randomValues';

import { type Collection, collectWrites, writeErrorKey, type Written } from '../data/collectWrites';
import { figure, maybeFigure } from '../data/members';

export type AttemptEnd =
  /** "earlier": the server had saved a try whose answer was lost, and that one differs from what was sent now. */
  { readonly kind: 'saved' | 'earlier'; readonly id: number } | { readonly kind: 'failed'; readonly key: TextKey };

const Saved = z.object({
  receipt: z.object({
    id: figure,
    received_iqd: figure,
    discount_iqd: maybeFigure,
    items: lenient(z.array(z.object({ key: z.string(), amount_iqd: figure }))),
  }),
});

function isAsSent({ received_iqd, discount_iqd, items }: z.output<typeof Saved>['receipt'], sent: Collection): boolean {
  const hasItem = ({ key, amount }: Collection['items'][number]) =>
    items?.some((item) => item.key === key && item.amount_iqd === amount);
  const sameItems = !items || (items.length === sent.items.length && sent.items.every(hasItem));
  return received_iqd === sent.received && (discount_iqd ?? sent.discount) === sent.discount && sameItems;
}

/**
 * One payment, one receipt. The reference changes only when a save was answered, so whatever is sent after a lost answer
 * cannot be filed beside the first.
 */
export function createAttempt(
  post: (body: Collection & { client_ref: string }) => Promise<Written> = collectWrites.receipt,
) {
  let reference = cryptoUuid();
  return async function send(collection: Collection): Promise<AttemptEnd> {
    const end = await post({ ...collection, client_ref: reference });
    if (!end.ok) return { kind: 'failed', key: writeErrorKey(end.failure) };
    const receipt = parseWith(Saved, end.answer)?.receipt;
    if (!receipt) return { kind: 'failed', key: 'collect.err_unsure' };
    reference = cryptoUuid();
    return { kind: isAsSent(receipt, collection) ? 'saved' : 'earlier', id: receipt.id };
  };
}
