import { putRead, refreshReads } from '@/core/feature/cachedQuery';
import { type Failure, localFailure } from '@/core/feature/failureOf';
import { isOpenTry, type OnlineWrite, type SendEnd } from '@/core/feature/onlineWrite';
import { recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { demandList, type Repeat } from '@/core/feature/repeat';
import { appApi, type Road } from '@/core/feature/roads';
import { baghdadDay } from '@/core/format/days';
import type { Point } from '@/core/format/metresBetween';
import type { TextKey } from '@/core/lang/i18n';
import { pathOf, withQuery } from '@/core/net/paths';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';
import { dropCachedWhere } from '@/core/storage/readCache';
import { storableNumber } from '@/core/storage/storableNumber';
import { clock } from '@/platform/clock/clock';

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
  if (end.kind !== 'refused' || ['conflict', 'not_found'].includes(end.failure.kind))
    void refreshReads(COLLECT_QUERY_ROOT);
}

const post = (path: string, body: object, repeat: Repeat<object>, place?: Point | null): OnlineWrite => ({
  method: 'POST',
  path,
  body,
  repeat,
  ...(place !== undefined && { along: { lat: place?.lat ?? null, lng: place?.lng ?? null } }),
  after,
});

const get = (path: string): Promise<unknown> => realReadPorts.request('GET', path);
const ofAccount = (acc: string, ...tail: string[]) => pathOf('/collect/accounts', acc, ...tail);
const ofInvoice = (key: string) => pathOf('/collect/invoices', key);

/** The answer is `{ [name]: { id } }`, and the record has a page. */
const byReference = (path: string, name: string, about: string, says: object) => ({
  key: 'client_ref',
  about,
  says,
  async read(answer: unknown) {
    const page = recordOf(await get(pathOf(path, createdId(answer, name) ?? '')));
    return page[name] ?? page;
  },
});

export interface Collection {
  readonly cust_acc: string;
  readonly items: readonly { readonly key: string; readonly amount: number }[];
  readonly discount: number;
  readonly received: number;
  readonly note: string | null;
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

export type RequestKind = 'returns' | 'reports' | 'discounts';

const RECEIPTS = '/collect/receipts';

/** The customer waits for it, so it opens and prints without a second answer. */
function keepReceipt(answer: unknown): void {
  const id = createdId(answer, 'receipt');
  if (id) putRead([COLLECT_QUERY_ROOT, 'receipt', id], pathOf(RECEIPTS, id), answer, { ownMoney: true });
}

/** The answer has the receipt: an empty one was lost on its way. */
const pay: Road = async (...payment) => {
  const outcome = await appApi(...payment);
  return outcome.kind === 'ok' && outcome.body === null ? localFailure('offline', 'network', true) : outcome;
};

/** As it is dialled here: the server may keep it with the country's code. */
const dialled = (phone: unknown) => String(phone).replaceAll(/\D/g, '').replace(/^964/, '0');

export const collectWrites = {
  receipt({ items, ...body }: Collection, place: Point | null): OnlineWrite {
    const { cust_acc: acc, received, discount, note } = body;
    const lines = items.map(({ key, amount }) => ({ key, amount_iqd: amount }));
    const says = { received_iqd: received, discount_iqd: discount, note, items: lines };
    return {
      ...post(RECEIPTS, { ...body, items }, byReference(RECEIPTS, 'receipt', acc, says), place),
      via: pay,
      after(end) {
        const answer = 'answer' in end ? end.answer : null;
        after(end, () => bookReceipt(answer));
        keepReceipt(answer);
      },
    };
  },
  visit: (body: { cust_acc: string; outcome: string; note: string | null }, place: Point | null) =>
    post(
      '/collect/visits',
      body,
      {
        key: 'client_ref',
        about: body.cust_acc,
        says: { cust_acc: body.cust_acc, outcome: body.outcome },
        async list(at) {
          const days = new Set([at, clock.now()].map(baghdadDay));
          const pages = await Promise.all([...days].map((day) => get(withQuery('/collect/my-visits', { day }))));
          return pages.flatMap((page) => demandList(page, 'visits'));
        },
        time: 'at',
        by: 'me',
      },
      place,
    ),
  claim: (body: Claim) =>
    post('/collect/claims', body, {
      about: body.key,
      says: { amount_iqd: body.amount, note: body.note },
      list: async () => demandList(await get(ofInvoice(body.key)), 'claims'),
      time: 'at',
      by: 'me',
    }),
  reminder({ cust_acc: acc, inv_key: key, ...reminder }: Reminder): OnlineWrite {
    const page = key ? ofInvoice(key) : ofAccount(acc ?? '', 'more');
    return post(
      '/collect/reminders',
      { cust_acc: acc, inv_key: key, ...reminder },
      {
        about: key ?? acc ?? '',
        many: true,
        says: reminder,
        list: async () => demandList(await get(page), 'reminders'),
        time: 'any',
        by: 'any',
      },
    );
  },
  rating: (acc: string, level: string | null, reason: string | null) =>
    post(ofAccount(acc, 'rating'), { level, reason }, 'harmless'),
  /** The first reason stands, and the account does not tell it. */
  proposeBlacklist: (acc: string, reason: string) =>
    post(
      ofAccount(acc, 'blacklist'),
      { reason },
      {
        about: acc,
        says: {},
        async list() {
          const account = recordOf(recordOf(await get(ofAccount(acc)))['account']);
          return account['blacklist'] ? [{}] : [];
        },
        isOnly: true,
      },
    ),
  decideBlacklist: (acc: string, approve: boolean) =>
    post(ofAccount(acc, 'blacklist', 'decide'), { approve }, 'harmless'),
  /** A corrected number would stand beside the first. The right one may be listed already, so the mark counts too. */
  phone(acc: string, body: { phone?: string; wrong?: string }): OnlineWrite {
    const { phone, wrong } = body;
    return post(ofAccount(acc, 'phone'), body, {
      about: acc,
      says: { phone: dialled(phone ?? wrong), wrong: !phone, marked: wrong ? dialled(wrong) : null },
      async list(_, { marked }) {
        const phones = demandList(await get(ofAccount(acc, 'contacts')), 'phones');
        const isMarked = phones.some((each) => each['wrong'] === true && dialled(each['phone']) === marked);
        return phones.map((each) => ({
          phone: dialled(each['phone']),
          wrong: each['wrong'] === true,
          marked: isMarked ? marked : null,
        }));
      },
      time: 'any',
      by: 'any',
    });
  },
  report(body: { key: string; reason: string; note: string | null }, place: Point | null): OnlineWrite {
    const { key, ...says } = body;
    return post('/collect/reports', body, byReference('/collect/reports', 'report', key, says), place);
  },
  discount(body: {
    cust_acc: string;
    paying: number;
    current_pct: number;
    wanted_pct: number;
    note: string | null;
  }): OnlineWrite {
    const { paying, ...rest } = body;
    const says = { ...rest, paying_iqd: paying };
    return post('/collect/discounts', body, byReference('/collect/discounts', 'discount', body.cust_acc, says));
  },
  /** The lines are sent only when not all of the invoice comes back. The server tells them without the item's number. */
  returnRequest(body: { key: string; whole: boolean; note: string | null }, lines: readonly ReturnLine[]): OnlineWrite {
    const says = { note: body.note, lines: lines.map(({ batch, pieces }) => ({ batch, pieces })) };
    return post(
      '/collect/returns',
      { ...body, lines: body.whole ? undefined : lines },
      byReference('/collect/returns', 'return', body.key, says),
    );
  },
  decide: (kind: RequestKind, id: number, decision: object) =>
    post(pathOf('/collect', kind, id, 'decide'), decision, 'harmless'),
  withdraw: (kind: RequestKind, id: number) => post(pathOf('/collect', kind, id, 'withdraw'), {}, 'harmless'),
};

/** Whether the last payment of the account got no answer: the next one finds out what became of it. */
export const isPaymentOpen = (acc: string): boolean => isOpenTry({ method: 'POST', path: RECEIPTS }, acc);

export const noteOf = (typed: string): string | null => typed.trim() || null;
/** Of `{ return: { id } }` and its like. */
export const createdId = (answer: unknown, name: string): number | null =>
  storableNumber(recordOf(recordOf(answer)[name])['id']);

/** The area's words for a refusal. */
export function writeErrorKey({ code, kind }: Failure): TextKey | null {
  if (code === 'already_decided') return 'collect.err_decided';
  if (code === 'amount_changed') return 'collect.err_changed';
  if (kind === 'not_found') return 'collect.err_gone';
  return code === 'validation_failed' ? 'collect.err_refused' : null;
}
