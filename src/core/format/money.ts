import { isolateNumber } from './bidi';
import { groupThousands, MINUS, unbroken } from './numbers';
import { tx, type ViewContext } from './viewContext';

type Currency = 'IQD' | 'USD';

/** An amount as the servers send it, in the smallest unit of its currency. */
export interface Money {
  readonly amount: number;
  readonly currency: string;
}

export const dinars = (amount: number): Money => ({ amount, currency: 'IQD' });

/** The same for payroll, where dollars occur too. */
export interface MinorMoney {
  readonly minor: number;
  readonly currency: string;
}

interface MoneyOptions {
  /** Shows a deduction as such, although its amount is stored without a sign. */
  negative?: boolean;
}

/** Digits of the smallest unit. */
export const EXPONENT: Readonly<Record<Currency, number>> = { IQD: 0, USD: 2 };

const KEYS = {
  IQD: { text: 'payroll.amount_iqd', unit: 'payroll.iqd', name: 'payroll.currency_name_iqd' },
  USD: { text: 'payroll.amount_usd', unit: 'payroll.usd', name: 'payroll.currency_name_usd' },
} as const;

type MaybeMoney = MinorMoney | null | undefined;

export const isCurrency = (code: unknown): code is Currency => code === 'IQD' || code === 'USD';

export const numberRun = (text: string, lang: string): string => (lang === 'ar' ? isolateNumber(text) : text);

export function moneyNumber(money: MaybeMoney, { negative = false }: MoneyOptions = {}): string | null {
  if (!money || !isCurrency(money.currency) || !Number.isSafeInteger(money.minor)) return null;
  const { minor, currency } = money;
  const places = EXPONENT[currency];
  // cut as text: a division could round the last cent of a large amount
  const digits = String(Math.abs(minor)).padStart(places + 1, '0');
  const point = digits.length - places;
  const text = groupThousands(digits.slice(0, point)) + (places > 0 ? `.${digits.slice(point)}` : '');
  return minor < 0 || (negative && minor !== 0) ? MINUS + text : text;
}

export function moneyBare(ctx: ViewContext, money: MaybeMoney, options?: MoneyOptions): string | null {
  const number = moneyNumber(money, options);
  return number && numberRun(number, ctx.lang);
}

/** The amount, and the text of its currency that `use` names. */
function withWord(ctx: ViewContext, money: MaybeMoney, use: 'text' | 'unit' | 'name', options?: MoneyOptions) {
  const amount = moneyBare(ctx, money, options);
  const currency = money?.currency;
  const word = amount && isCurrency(currency) ? tx(ctx, KEYS[currency][use], { amount }) : null;
  return amount && word ? { amount, word } : null;
}

/** The amount with its currency, never broken across lines. */
export function moneyText(ctx: ViewContext, money: MaybeMoney, options?: MoneyOptions): string | null {
  const text = withWord(ctx, money, 'text', options)?.word;
  return text ? unbroken(text) : null;
}

/** Number and unit apart, for a big figure with a small unit beside it. */
export function moneyFigure(ctx: ViewContext, money: MaybeMoney): { number: string; unit: string } | null {
  const figure = withWord(ctx, money, 'unit');
  return figure && { number: figure.amount, unit: figure.word };
}

/** For the screen reader: the currency by its full name. */
export function moneySpokenParts(
  ctx: ViewContext,
  money: MaybeMoney,
  options?: MoneyOptions,
): { amount: string; currencyName: string } | null {
  const spoken = withWord(ctx, money, 'name', options);
  return spoken && { amount: spoken.amount, currencyName: spoken.word };
}

export function moneySpoken(ctx: ViewContext, money: MaybeMoney, options?: MoneyOptions): string | null {
  const parts = moneySpokenParts(ctx, money, options);
  return parts && `${parts.amount} ${parts.currencyName}`;
}

/** Shows payslip money only when both sides name the same payslip, and name one at all. */
export const allowPayslipMoney = <T>(value: T, a: unknown, b: unknown): T | null =>
  value && a && b && a === b ? value : null;
