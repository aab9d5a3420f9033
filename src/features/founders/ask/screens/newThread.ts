import { clock } from '@/platform/clock/clock';

import { foundersAskPath } from '../../links';
import { type AskFocus, focusParam } from '../data/focus';

/** Of the questions that were put in this run of the app and not sent yet. */
const issued = new Set<string>();
let count = 0;

/** The page that asks a question. */
export function newThreadPath(question: string, focus: AskFocus): string {
  count += 1;
  const token = clock.now().toString(36) + String(count);
  issued.add(token);
  return foundersAskPath('new', { ask: question, n: token, focus: focusParam(focus) });
}

/** Whether the question of a path is still to be sent. Each costs money, so no link and no reload may ask one. */
export const isIssued = (token: string | null): boolean => token !== null && issued.has(token);

/** True once for each token. */
export const spendToken = (token: string | null): boolean => token !== null && issued.delete(token);
