import { putRead, refreshReads } from '@/core/feature/cachedQuery';
import type { Failure } from '@/core/feature/failureOf';
import { isMadeSince, isOpenTry, type OnlineWrite, type Repeat, says, type SendEnd } from '@/core/feature/onlineWrite';
import { type JsonRecord, listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { baghdadDay } from '@/core/format/days';
import type { Point } from '@/core/format/metresBetween';
import type { TextKey } from '@/core/lang/i18n';
import { pathOf, withQuery } from '@/core/net/paths';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';
import { dropCachedWhere } from '@/core/storage/readCache';

import { bookReceipt } from './bookReceipt';
import { COLLECT_QUERY_ROOT } from './cachedRead';

/** What somebody may do here: no write changes it, and without it the tabs are gone when the signal is. */
const KEPT = `${COLLECT_QUERY_ROOT}:/collect/me`;

/** Nothing is queued: money is only taken while the server can say that it was. `book` changes what is shown. */
function after(end: SendEnd, book?: () => void): void {
  if (end.kind === 'done' || end.kind === 'earlier') {
    dropCachedWhere(getOfflineOwner(), (key) => key.startsWith(`${COLLECT_QUERY_ROOT}:`) && key !== KEPT);
    book?.();
    queryClient.removeQueries({ queryKey: [COLLECT_QUERY_ROOT], type: 'inactive' });
  }
  // it may have been saved, or somebody else was quicker: what is on show is in doubt either way
  if (end.kind !== 'refused' || end.failure.kind === 'conflict') void refreshReads(COLLECT_QUERY_ROOT);
}

function post<Body extends object>(
  path: string,
  body: Body,
  repeat: Repeat<Body>,
  more: Pick<OnlineWrite, 'about' | 'along'> = {},
): OnlineWrite<Body> {
  return { method: 'POST', path, body, repeat, after, ...more };
}

/** The server answers a known reference with its first answer, whatever the rest of the body says: `{ [name]: record }`. */
const byReference = <Body extends object>(name: string, saidBy: (body: Body) => object) => ({
  key: 'client_ref',
  isAsSent: (answer: unknown, body: Body) => says(recordOf(answer)[name], saidBy(body)),
});

/** The newest of a list that fits. */
async function findIn(path: string, name: string, fits: (record: JsonRecord) => boolean): Promise<JsonRecord | null> {
  const answer = recordOf(await realReadPorts.request('GET', path));
  return listOf(answer[name], recordOf).findLast(fits) ?? null;
}

export interface Collection {
  readonly cust_acc: string;
  readonly items: readonly { readonly key: string; readonly amount: number }[];
  readonly discount: number;
  readonly received: number;
  readonly note: string | null;
}

function isReceiptOf(answer: unknown, { received, discount, items }: Collection): boolean {
  const { items: paid, ...receipt } = recordOf(recordOf(answer)['receipt']);
  const lines = listOf(paid, recordOf);
  const hasItem = ({ key, amount }: Collection['items'][number]) =>
    lines.some((line) => line['key'] === key && says(line, { amount_iqd: amount }));
  const hasSameItems = !Array.isArray(paid) || (lines.length === items.length && items.every(hasItem));
  return hasSameItems && says(receipt, { received_iqd: received, discount_iqd: discount });
}

interface Claim {
  readonly key: string;
  readonly amount: number;
  readonly method: 'cash';
  readonly note: string | null;
}
interface Reminder {
  readonly cust_acc: string | null;
  readonly inv_key: string | null;
  readonly at: string;
  readonly repeat_days: number | null;
  readonly note: string | null;
}
interface ReturnLine {
  readonly item_no: string;
  readonly batch: string;
  readonly pieces: number;
}
function isReturnOf(answer: unknown, lines: readonly ReturnLine[], note: string | null): boolean {
  const made = recordOf(recordOf(answer)['return']);
  const back = listOf(made['lines'], recordOf);
  return (
    says(made, { note }) && back.length === lines.length && lines.every((line) => back.some((each) => says(each, line)))
  );
}

export type RequestKind = 'returns' | 'reports' | 'discounts';

const ofAccount = (acc: string, ...tail: string[]) => pathOf('/collect/accounts', acc, ...tail);
const ofInvoice = (key: string) => pathOf('/collect/invoices', key);
const placeOf = (point: Point | null) => ({ along: { lat: point?.lat ?? null, lng: point?.lng ?? null } });

const RECEIPTS = '/collect/receipts';

/** The customer waits for it, so it opens and prints without a second answer. */
function keepReceipt(end: SendEnd): void {
  const answer = 'answer' in end ? end.answer : null;
  const id = createdId(answer, 'receipt');
  if (id) putRead([COLLECT_QUERY_ROOT, 'receipt', id], pathOf(RECEIPTS, id), answer, { ownMoney: true });
}

export const collectWrites = {
  receipt(body: Collection, place: Point | null): OnlineWrite<Collection> {
    const owner = getOfflineOwner();
    return {
      ...post(
        RECEIPTS,
        body,
        { key: 'client_ref', isAsSent: isReceiptOf },
        { about: body.cust_acc, ...placeOf(place) },
      ),
      after(end) {
        const isOwn = owner === getOfflineOwner();
        after(end, () => isOwn && 'answer' in end && bookReceipt(end.answer));
        if (isOwn) keepReceipt(end);
      },
    };
  },
  visit: (body: { cust_acc: string; outcome: string; note: string | null }, place: Point | null) =>
    post(
      '/collect/visits',
      body,
      {
        key: 'client_ref',
        look: ({ cust_acc, outcome }, since) =>
          findIn(
            withQuery('/collect/my-visits', { day: baghdadDay(since) }),
            'visits',
            (visit) => says(visit, { cust_acc, outcome }) && isMadeSince(visit['at'], since),
          ),
      },
      { about: body.cust_acc, ...placeOf(place) },
    ),
  claim: (body: Claim) =>
    post(
      '/collect/claims',
      body,
      {
        look: ({ key, amount, note }, since) =>
          findIn(
            ofInvoice(key),
            'claims',
            (claim) => says(claim, { amount_iqd: amount, note }) && isMadeSince(claim['at'], since),
          ),
      },
      { about: body.key },
    ),
  reminder: (body: Reminder) =>
    post('/collect/reminders', body, {
      look: ({ cust_acc, inv_key, at, note }) =>
        findIn(
          inv_key ? ofInvoice(inv_key) : ofAccount(cust_acc ?? '', 'more'),
          'reminders',
          (reminder) => says(reminder, { note }) && Date.parse(String(reminder['at'])) === Date.parse(at),
        ),
    }),
  rating: (acc: string, level: string | null, reason: string | null) =>
    post(ofAccount(acc, 'rating'), { level, reason }, 'harmless'),
  /** The first reason stands, and a corrected one would be dropped. */
  proposeBlacklist: (acc: string, reason: string) =>
    post(
      ofAccount(acc, 'blacklist'),
      { reason },
      {
        async look() {
          const { account } = recordOf(await realReadPorts.request('GET', ofAccount(acc)));
          return textOf(recordOf(account)['blacklist']);
        },
      },
    ),
  decideBlacklist: (acc: string, approve: boolean) =>
    post(ofAccount(acc, 'blacklist', 'decide'), { approve }, 'harmless'),
  /** A corrected number would stand beside the first. */
  phone: (acc: string, body: { phone?: string; wrong?: string }) =>
    post(ofAccount(acc, 'phone'), body, {
      look: ({ phone, wrong }) =>
        findIn(ofAccount(acc, 'contacts'), 'phones', (one) =>
          phone ? one['phone'] === phone.replaceAll(' ', '') : one['phone'] === wrong && one['wrong'] === true,
        ),
    }),
  report: (body: { key: string; reason: string; note: string | null }, place: Point | null) =>
    post(
      '/collect/reports',
      body,
      byReference('report', ({ reason, note }) => ({ reason, note })),
      { about: body.key, ...placeOf(place) },
    ),
  discount: (body: {
    cust_acc: string;
    paying: number;
    current_pct: number;
    wanted_pct: number;
    note: string | null;
  }) =>
    post(
      '/collect/discounts',
      body,
      byReference('discount', ({ paying, ...rest }) => ({ ...rest, paying_iqd: paying })),
      { about: body.cust_acc },
    ),
  /** The lines are sent only when not all of the invoice comes back. */
  returnRequest: (body: { key: string; whole: boolean; note: string | null }, lines: readonly ReturnLine[]) =>
    post(
      '/collect/returns',
      { ...body, lines: body.whole ? undefined : lines },
      { key: 'client_ref', isAsSent: (answer, { note }) => isReturnOf(answer, lines, note) },
      { about: body.key },
    ),
  decide: (kind: RequestKind, id: number, decision: object) =>
    post(pathOf('/collect', kind, id, 'decide'), decision, 'harmless'),
  withdraw: (kind: RequestKind, id: number) => post(pathOf('/collect', kind, id, 'withdraw'), {}, 'harmless'),
};

/** Whether the last payment of the account got no answer: the next one finds out what became of it. */
export const isPaymentOpen = (acc: string): boolean => isOpenTry({ method: 'POST', path: RECEIPTS }, acc);

export const noteOf = (typed: string): string | null => typed.trim() || null;
/** Of `{ return: { id } }` and its like. */
export const createdId = (answer: unknown, name: string): number | null =>
  numberOf(recordOf(recordOf(answer)[name])['id']);

/** The area's words for a refusal. */
export function writeErrorKey({ code }: Failure): TextKey | null {
  if (code === 'already_decided') return 'collect.err_decided';
  if (code === 'amount_changed') return 'collect.err_changed';
  return code === 'validation_failed' ? 'collect.err_refused' : null;
}
