import { collectWrites, type RequestKind } from '@/features/collect/data/collectWrites';

import type { State } from '../area';
import { type Account, keyOf, ownAccounts } from '../collect/accounts';
import { bookOf } from '../collect/book';
import { makeDiscount, makeReport, makeReturn, requestsOf, returnedOf, soldLines } from '../collect/requests';
import type { Debt } from '../company/debts';
import { personOf } from '../people';
import { dayAt } from '../sampleTime';
import type { AreaWrites } from './sample';
import { words } from './words';

const [OWNER, LAYLA, HUSSEIN] = [1000, 1001, 1040];

/** Another invoice for each case, with enough left to pay; the last ones come round again. */
function invoice(n: number, state: State): { account: Account; debt: Debt; acc: string; key: string } {
  const owed = ownAccounts(state, personOf(state, HUSSEIN)).flatMap((account) =>
    account.open.filter(({ remaining }) => remaining > 200_000).map((debt) => ({ account, debt })),
  );
  const found = owed[n % owed.length];
  if (!found) throw new Error('no invoice is large enough');
  return { ...found, acc: found.account.cust_acc, key: keyOf(found.debt.invoice) };
}
/** Another account for each case; the last ones come round again. */
function accountNo(n: number, state: State): string {
  const own = ownAccounts(state, personOf(state, HUSSEIN));
  return own[n % own.length]?.cust_acc ?? '';
}

const more = (acc: string, name: string, member: string) => () => words(`/collect/accounts/${acc}/more`, name, member);
const mine = (kind: RequestKind, member: string) => () => words(`/collect/${kind}`, 'mine', member);

/** A request that waits. */
function requestOf(kind: RequestKind, n: number, state: State) {
  const { account: of, debt } = invoice(n, state);
  const filed = {
    state,
    person: personOf(state, HUSSEIN),
    account: of,
    at: new Date(state.now()).toISOString(),
    note: null,
  };
  const request = {
    returns: () =>
      makeReturn(
        filed,
        { ...debt, invoice: { ...debt.invoice, day: dayAt(state) } }, // old goods need the owner's word too
        soldLines(debt)
          .slice(0, 1)
          .map((line) => returnedOf(line, 1)),
      ),
    reports: () => makeReport(filed, debt, { reason: 'closed' }),
    discounts: () => makeDiscount(filed, 50_000, { current_pct: 1, wanted_pct: 2 }),
  }[kind]();
  requestsOf(state).push(request);
  return { id: request.id, status: async () => [request.status] };
}
const decided = (
  kind: RequestKind,
  who: number,
  first: object,
  corrected: object,
  ends: readonly [string, string],
) => ({
  who,
  make(n: number, state: State) {
    const { id, status } = requestOf(kind, n, state);
    const write = (decision: object) => collectWrites.decide(kind, id, decision);
    return { first: write(first), corrected: write(corrected), shown: status, words: ends };
  },
});
const withdrawn = (kind: RequestKind) => ({
  who: HUSSEIN,
  make(n: number, state: State) {
    const { id, status } = requestOf(kind, n, state);
    const write = collectWrites.withdraw(kind, id);
    return { first: write, corrected: write, shown: status, words: ['withdrawn', 'withdrawn'] as const };
  },
});

export const collect: AreaWrites = {
  samples: {
    'POST /collect/receipts': {
      who: HUSSEIN,
      sure: ['id', 'received_iqd'],
      make(n, state) {
        const { acc, key } = invoice(n, state);
        const pay = (amount: number) =>
          collectWrites.receipt(
            { cust_acc: acc, items: [{ key, amount }], discount: 0, received: amount, note: null },
            null,
          );
        return {
          first: pay(5000),
          corrected: pay(50_000),
          shown: more(acc, 'receipts', 'received_iqd'),
          words: [5000, 50_000],
        };
      },
    },
    'POST /collect/claims': {
      who: HUSSEIN,
      make(n, state) {
        const { acc, key } = invoice(n, state);
        const claim = (amount: number) => collectWrites.claim({ key, amount, method: 'cash', note: null });
        return {
          first: claim(5000),
          corrected: claim(50_000),
          shown: more(acc, 'claims', 'amount_iqd'),
          words: [5000, 50_000],
        };
      },
    },
    'POST /collect/visits': {
      who: HUSSEIN,
      make(n, state) {
        const end = (outcome: string) =>
          collectWrites.visit({ cust_acc: accountNo(n, state), outcome, note: null }, null);
        const day = dayAt(state);
        const shown = () => words(`/collect/my-visits?day=${day}`, 'visits', 'outcome');
        return { first: end('good'), corrected: end('late'), shown, words: ['good', 'late'] };
      },
    },
    'POST /collect/reminders': {
      who: HUSSEIN,
      isOnce: true,
      make(n, state) {
        const acc = accountNo(n, state);
        const nine = (month: number) => new Date(Date.UTC(2031, month, 1 + n, 6)).toISOString();
        const days = [nine(0), nine(6)] as const;
        const remind = (at: string) =>
          collectWrites.reminder({ cust_acc: acc, inv_key: null, at, repeat_days: null, note: null });
        return { first: remind(days[0]), corrected: remind(days[1]), shown: more(acc, 'reminders', 'at'), words: days };
      },
    },
    'POST /collect/reports': {
      who: HUSSEIN,
      sure: ['id'],
      make(n, state) {
        for (const each of requestsOf(state)) each.status = 'withdrawn'; // an invoice has one at a time
        const report = (reason: string) =>
          collectWrites.report({ key: invoice(n, state).key, reason, note: null }, null);
        return {
          first: report('closed'),
          corrected: report('refuses_pay'),
          shown: mine('reports', 'reason'),
          words: ['closed', 'refuses_pay'],
        };
      },
    },
    'POST /collect/returns': {
      who: HUSSEIN,
      sure: ['id'],
      make(n, state) {
        const { debt, key } = invoice(n, state);
        const { item_no = '', batch } = soldLines(debt)[0] ?? {};
        const back = (pieces: number) =>
          collectWrites.returnRequest({ key, whole: false, note: null }, [{ item_no, batch: batch ?? '', pieces }]);
        return { first: back(1), corrected: back(2), shown: mine('returns', 'pieces'), words: [1, 2] };
      },
    },
    'POST /collect/discounts': {
      who: HUSSEIN,
      sure: ['id'],
      make(n, state) {
        const { acc } = invoice(n, state);
        const ask = (wanted_pct: number) =>
          collectWrites.discount({ cust_acc: acc, paying: 50_000, current_pct: 2, wanted_pct, note: null });
        return { first: ask(5), corrected: ask(3), shown: mine('discounts', 'wanted_pct'), words: [5, 3] };
      },
    },
    'POST /collect/accounts/:acc/rating': {
      who: HUSSEIN,
      make(n, state) {
        const acc = accountNo(n, state);
        bookOf(state).ratings.delete(acc);
        const shown = async () => [bookOf(state).ratings.get(acc)?.level];
        const rate = (level: string) => collectWrites.rating(acc, level, 'pays late');
        return { first: rate('good'), corrected: rate('slow'), shown, words: ['good', 'slow'] };
      },
    },
    'POST /collect/accounts/:acc/blacklist': {
      who: HUSSEIN,
      make(n, state) {
        const acc = accountNo(n, state);
        bookOf(state).blacklist.delete(acc);
        const shown = async () => [bookOf(state).blacklist.get(acc)?.reason];
        const propose = (reason: string) => collectWrites.proposeBlacklist(acc, reason);
        return {
          first: propose('Pays nobody'),
          corrected: propose('Pays late'),
          shown,
          words: ['Pays nobody', 'Pays late'],
        };
      },
    },
    'POST /collect/accounts/:acc/phone': {
      who: HUSSEIN,
      make(n, state) {
        const acc = accountNo(n, state);
        const numbers = [`0${7_701_000_000 + n}`, `0${7_702_000_000 + n}`] as const;
        const shown = () => words(`/collect/accounts/${acc}/contacts`, 'phones', 'phone');
        const add = (phone: string) => collectWrites.phone(acc, { phone });
        return { first: add(numbers[0]), corrected: add(numbers[1]), shown, words: numbers };
      },
    },
    'POST /collect/accounts/:acc/blacklist/decide': {
      who: LAYLA,
      make(n, state) {
        const acc = accountNo(n, state);
        bookOf(state).blacklist.set(acc, { state: 'proposed', by: 'Hussein', reason: 'Pays nobody' });
        const shown = async () => [bookOf(state).blacklist.get(acc)?.state ?? 'free'];
        const decide = (approve: boolean) => collectWrites.decideBlacklist(acc, approve);
        return { first: decide(true), corrected: decide(false), shown, words: ['listed', 'free'] };
      },
    },
    'POST /collect/returns/:id/decide': decided('returns', LAYLA, { approve: true }, { approve: false }, [
      'approved',
      'rejected',
    ]),
    'POST /collect/reports/:id/decide': decided('reports', LAYLA, { action: 'handle' }, { action: 'stop_supply' }, [
      'cm_handles',
      'stop_supply',
    ]),
    'POST /collect/discounts/:id/decide': decided('discounts', OWNER, { approve: true, pct: 2 }, { approve: false }, [
      'approved',
      'rejected',
    ]),
    'POST /collect/returns/:id/withdraw': withdrawn('returns'),
    'POST /collect/reports/:id/withdraw': withdrawn('reports'),
    'POST /collect/discounts/:id/withdraw': withdrawn('discounts'),
  },
  others: { 'POST /collect/debts': 'reads', 'POST /printer/jobs': 'in a browser alone: a print job' },
};
