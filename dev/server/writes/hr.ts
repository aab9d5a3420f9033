import { createSender, type OnlineWrite } from '@/core/feature/onlineWrite';
import { listOf, recordOf } from '@/core/feature/parse';
import { authedFetch } from '@/core/net/direct';
import { accountWrites } from '@/features/hr/accounts/data/accountWrites';
import { hrWrites } from '@/features/hr/console/data/hrWrites';

import { perState, type State } from '../area';
import { tableOf } from '../hosted/tables';
import { idOf } from '../people';
import { openStep, requestsOf } from '../requests/request';
import type { AreaWrites } from './sample';

const [HUDA, RANA, SARA] = [1030, idOf(1031), idOf(1003)];

/** Each case has a request, or a month, of its own. */
const cases = perState(() => ({ next: 0 }));
/** A leave of Rana's: Huda decides both of its steps. */
function leave(state: State): string {
  const waiting = [...requestsOf(state).values()].find((request) => request.type === 'leave' && openStep(request))!;
  const id = `waiting-${cases(state).next++}`;
  const route = (['manager', 'hr'] as const).map((step) => ({
    step,
    decided_at: null,
    decided_by: null,
    reason: null,
  }));
  requestsOf(state).set(id, { ...waiting, id, requester: RANA, status: 'pending_manager', route });
  return id;
}

/** What HR has of Sara's pay. */
const pay = async () => recordOf(recordOf(await authedFetch(`/functions/v1/app-hr/employees/${SARA}`))['data']);
const payslips = async () => listOf((await pay())['payslips'], recordOf);

const content = (earnings: Readonly<Record<string, number>>) =>
  ({ primary_currency: 'IQD', earnings, deductions: {}, notes: null }) as const;
const payslip = (year: number, earnings: Readonly<Record<string, number>>) =>
  hrWrites.createPayslip({ user_id: SARA, period_year: year, period_month: 1, ...content(earnings) });
const yearOf = (state: State) => 2030 + cases(state).next++;

/** Of a payslip that is not published yet. */
const onDraft = (
  write: (draft: { id: string; user_id: string }, isCorrected: boolean) => OnlineWrite,
  shown: (draft: Record<string, unknown> | undefined) => unknown,
  words: readonly [unknown, unknown],
) => ({
  who: HUDA,
  async make(_: number, state: State) {
    const end = await createSender()(payslip(yearOf(state), { Basic: 400 }));
    const id = String(recordOf(recordOf('answer' in end && end.answer)['data'])['id']);
    const draft = { id, user_id: SARA };
    const read = async () => [shown((await payslips()).find((each) => each['id'] === id))];
    return { first: write(draft, false), corrected: write(draft, true), shown: read, words };
  },
});

export const hr: AreaWrites = {
  samples: {
    'POST /functions/v1/app-hr/decide': {
      who: HUDA,
      isOnce: true,
      make(_, state) {
        const id = leave(state);
        const decide = (decision: 'approve' | 'reject') =>
          hrWrites.decide({ kind: 'leave', id, decision, comment: 'Seen' }, 'pending_level1');
        const shown = async () => [requestsOf(state).get(id)?.status];
        return { first: decide('approve'), corrected: decide('reject'), shown, words: ['pending_hr', 'rejected'] };
      },
    },
    'POST /functions/v1/app-hr/employees/:id/salary': {
      who: HUDA,
      make(n) {
        const set = (base_salary: number) => hrWrites.setSalary(SARA, { base_salary, base_currency: 'IQD' });
        const words = [500_000 + n, 600_000 + n] as const;
        const shown = async () => [(await pay())['base_salary']];
        return { first: set(words[0]), corrected: set(words[1]), shown, words };
      },
    },
    'POST /functions/v1/app-hr/payslips': {
      who: HUDA,
      make(_, state) {
        const year = yearOf(state);
        const [plain, more] = [{ Basic: 500 }, { Basic: 500, Housing: 100 }];
        const shown = async () => (await payslips()).map(({ earnings }) => Object.keys(recordOf(earnings)).join());
        return {
          first: payslip(year, plain),
          corrected: payslip(year, more),
          shown,
          words: ['Basic', 'Basic,Housing'],
        };
      },
    },
    'POST /functions/v1/app-hr/payslips/:id': onDraft(
      (draft, isCorrected) => hrWrites.updatePayslip(draft, content({ Basic: isCorrected ? 600 : 500 })),
      (draft) => recordOf(draft?.['earnings'])['Basic'],
      [500, 600],
    ),
    'POST /functions/v1/app-hr/payslips/:id/publish': onDraft(
      (draft) => hrWrites.publishPayslip(draft),
      (draft) => draft?.['status'],
      ['published', 'published'],
    ),
    'POST /functions/v1/app-hr/payslips/:id/delete': onDraft(
      (draft) => hrWrites.deletePayslip(draft),
      (draft) => draft !== undefined,
      [false, false],
    ),
    'POST /functions/v1/app-auth/admin/create-rep': {
      who: HUDA,
      make(n, state) {
        const words = [`sadiq${n}`, `sadik${n}`] as const;
        const create = (username: string) =>
          accountWrites.create({ username, full_name: 'Sadiq Ali', role_code: 'rep' });
        const shown = async () => tableOf(state, 'reps').rows.map(({ username }) => username);
        return { first: create(words[0]), corrected: create(words[1]), shown, words };
      },
    },
    'PATCH /rest/v1/reps': {
      who: HUDA,
      make(n, state) {
        const words = [`0770000000${n}`, `0770000001${n}`] as const;
        const change = (phone: string) => accountWrites.update({ id: SARA, phone });
        const shown = async () => [tableOf(state, 'reps').rows.find(({ id }) => id === SARA)?.['phone']];
        return { first: change(words[0]), corrected: change(words[1]), shown, words };
      },
    },
  },
  others: {
    'POST /functions/v1/app-auth/admin/reset-password': 'each answer brings another password, and the last one counts',
    'table /rest/v1/app_roles': 'reads',
  },
};
