import { numberOf, recordOf } from '@/core/feature/parse';
import type { Money } from '@/core/format/money';
import { grouped, iqd, unbroken } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

/** Claims are paid in dinars; one in anything else shows no amount. */
export const ownClaimAmount = (money: Money | null | undefined): number | null =>
  money?.currency === 'IQD' && Number.isFinite(money.amount) ? money.amount : null;

export const claimAmountText = ({ lang }: Pick<ViewContext, 'lang'>, amount: number): string =>
  unbroken(iqd(amount, lang));

/** What the server said of a claim that was too large; null for any other refusal. */
export function overLimitText({ t }: Pick<ViewContext, 't'>, refusal: unknown): string | null {
  const { amount, limit } = recordOf(refusal);
  const [asked, most] = [numberOf(amount), numberOf(limit)];
  if (asked === null || most === null) return null;
  return t('today.iqd_n1_is_over_the_iqd', { n1: grouped(asked), n2: grouped(most) });
}
