import { moneyAllowed } from '@/core/feature/moneyAllowed';
import { scrubMoney } from '@/core/feature/scrubMoney';
import { todayVariant } from '@/core/feature/todayVariant';
import { recordOf } from '@/core/sync/record';

/** Most answers hold none of these. Looking for them costs a quarter of what writing the text does, scrubbing a half. */
const HINTS = ['iqd', 'IQD', 'usd', 'USD', '"currency"'];

/** Whether the company's money may lie on the phone of the employee whose bootstrap this is. */
export const mayKeepMoney = (bootstrapBody: unknown): boolean =>
  moneyAllowed(todayVariant(recordOf(recordOf(bootstrapBody)['employee'])), 'sales');

/** The JSON text of what a server sent, without any amount but those in `keep`, which `scrubMoney` explains. */
export function textWithoutMoney(value: unknown, keep?: readonly string[]): string {
  const text = JSON.stringify(value ?? null);
  return HINTS.some((hint) => text.includes(hint)) ? JSON.stringify(scrubMoney(value, { keep })) : text;
}
