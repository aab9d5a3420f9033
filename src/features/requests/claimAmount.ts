import type { Money } from '@/core/format/money';
import { iqd, unbroken } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

/** Claims are paid in dinars; one in anything else shows no amount. */
export const ownClaimAmount = (money: Money | null | undefined): number | null =>
  money?.currency === 'IQD' && Number.isFinite(money.amount) ? money.amount : null;

export const claimAmountText = ({ lang }: Pick<ViewContext, 'lang'>, amount: number): string =>
  unbroken(iqd(amount, lang));
