import { act, cleanup, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createSender, type OnlineWrite } from '@/core/feature/onlineWrite';
import { listOf, recordOf } from '@/core/feature/parse';
import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';
import { bootDecided } from '@/core/nav/signals';
import { authedFetch } from '@/core/net/direct';
import { setGraceSessionKind } from '@/core/session/grace';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { getDb } from '@/core/storage/offlineDb';
import { queryClient } from '@/core/storage/queryCache';
import { getVaultKv } from '@/core/storage/storage';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { repsPath } from '@/features/hr/accounts/data/accounts';
import { accountWrites, passwordOf } from '@/features/hr/accounts/data/accountWrites';
import { AdminUserEditScreen } from '@/features/hr/accounts/screens/AdminUserEditScreen';
import { useHrEmployee, useHrInbox } from '@/features/hr/console/data/hrConsole';
import { hrWrites } from '@/features/hr/console/data/hrWrites';

import { idOf } from '../people';
import { signedInApp } from '../signedInApp';
import { testPhone } from '../testPhone';

const SARA = idOf(1003);
let app: Awaited<ReturnType<typeof signedInApp>>;

async function enter(who: number): Promise<void> {
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(who);
  await fetchBootstrap(); // a phone that was never online is locked
}
/** The server's word for a refusal; null when it went through. */
async function refusalOf<Body extends object>(write: OnlineWrite<Body>): Promise<string | null> {
  const end = await act(() => createSender()(write));
  return end.kind === 'refused' ? end.failure.code : null;
}
beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue()); // this fetch prints every request that fails
afterEach(async () => {
  cleanup();
  queryClient.clear();
  useViewAs.setState(useViewAs.getInitialState(), true);
  await app.stop();
  useLockStore.setState(INITIAL_LOCK);
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  setGraceSessionKind('legacy');
  bootDecided.reset();
  vi.restoreAllMocks();
});

test("a changed salary and a decision show at once, a second payslip doesn't, and nothing is left on the phone", async () => {
  await enter(1030);
  const { result } = renderHook(() => ({
    page: useHrEmployee(SARA),
    inbox: useHrInbox('pending'),
  }));
  await waitFor(() => expect(result.current.page.data?.base_salary).toBe(900_000));
  expect(await refusalOf(hrWrites.setSalary(SARA, { base_salary: 777_123, base_currency: 'IQD' }))).toBeNull();
  await waitFor(() => expect(result.current.page.data?.base_salary).toBe(777_123));

  const [last] = result.current.page.data?.payslips ?? [];
  const { period_year = 0, period_month = 0 } = last ?? {};
  const content = { primary_currency: 'IQD', earnings: { Basic: 1 }, deductions: {}, notes: null } as const;
  const second = hrWrites.createPayslip({ user_id: SARA, period_year, period_month, ...content });
  expect(await refusalOf(second)).toBe('payslip_exists');
  // one whose answer was lost is not somebody else's, and a colleague's with a line more is not one's own
  const send = createSender();
  const next = (month: number, earnings: Readonly<Record<string, number>> = content.earnings) =>
    hrWrites.createPayslip({
      user_id: SARA,
      period_year: period_year + 1,
      period_month: month,
      ...content,
      earnings,
    });
  app.controls.fail({ path: '*/app-hr/payslips', drop: 'after' });
  expect(await act(() => send(next(1)))).toMatchObject({ kind: 'unsure' });
  expect(await act(() => createSender()(next(3)))).toMatchObject({ kind: 'done' }); // another month's waits for nothing
  expect(await act(() => send(next(1)))).toMatchObject({ kind: 'done' });
  app.controls.fail({ path: '*/app-hr/payslips', drop: 'before' });
  expect(await act(() => send(next(2)))).toMatchObject({ kind: 'unsure' });
  const { via, method, path, body } = next(2, { Basic: 1, Housing: 1 });
  expect(await via?.(method, path, body)).toMatchObject({ kind: 'ok' });
  expect(await act(() => send(next(2)))).toMatchObject({ kind: 'earlier', isOnly: true });

  const ours = () => result.current.inbox.data?.filter(({ id }) => id === item?.id).length;
  const item = result.current.inbox.data?.find(({ status, kind }) => status === 'pending_level2' && kind === 'leave');
  expect(ours()).toBe(1);
  const approval = { kind: 'leave', id: item?.id ?? '', decision: 'approve', comment: null } as const;
  expect(await refusalOf(hrWrites.decide(approval, item?.status ?? ''))).toBeNull();
  await waitFor(() => expect(ours()).toBe(0));

  const kv = getVaultKv();
  expect(kv?.getAllKeys().filter((key) => /777123|base_salary/.test(kv.getString(key) ?? ''))).toEqual([]);
  expect(getDb().all("SELECT key FROM vault_read_cache WHERE key LIKE '%app-hr%'")).toEqual([]);

  app.controls.fail({ path: '*/app-hr/employees/*', status: 403, body: { error: 'forbidden' } });
  void result.current.page.refetch();
  await waitFor(() => expect(result.current.page.data).toBeUndefined());
});

const search = async (text: string) =>
  listOf(await authedFetch(repsPath({ search: text })), (row) => recordOf(row)['username'] as string);

test('an account is found by the very signs of its name, and nobody makes one while looking as somebody else', async () => {
  await enter(1030);
  const wanted = { username: 'sadiq', full_name: 'Sadiq (a,b) 50%', role_code: 'rep' };
  const made = await createSender()(accountWrites.create(wanted));
  expect(made.kind === 'done' && passwordOf(made.answer)).toMatch(/^\w{4}(-\w{4}){3}$/);
  expect(await Promise.all(['a,b)', '50%', 'q%b', 'x,username.ilike.*'].map(search))).toEqual([
    ['sadiq'],
    ['sadiq'],
    [],
    [],
  ]);
  expect(await refusalOf(accountWrites.create(wanted))).toBe('username_taken');
  expect(await refusalOf(accountWrites.create({ ...wanted, username: 'x', role_code: 'owner' }))).toBe(
    'forbidden_role_assignment',
  );

  // also when nobody knows what became of the first try
  const send = createSender();
  const sara = accountWrites.create({ ...wanted, username: 'sara.hassan' });
  app.controls.fail({ path: '*/create-rep', status: 504 });
  expect(await send(sara)).toMatchObject({ kind: 'unsure' });
  expect(await send(sara)).toMatchObject({ kind: 'refused', failure: { code: 'username_taken' } });

  const sent = app.controls.requests({}).length;
  useViewAs.setState({ active: true });
  expect(await refusalOf(accountWrites.create({ ...wanted, username: 'y' }))).toBe('view_only');
  expect(await refusalOf(accountWrites.resetPassword(SARA))).toBe('view_only');
  expect(app.controls.requests({}).length).toBe(sent);
});

const SLOW = { timeout: 8000 }; // a whole page, and a form that asks once more by itself

test.each([
  ['a refusal', { status: 403 }, 'sync.write_refused'],
  ['lost answers', { status: 504, times: 2 }, 'sync.write_unsure'],
])('an account form keeps what was typed after %s', async (_, fault, notice) => {
  await enter(1030);
  const back = vi.fn();
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <AdminUserEditScreen id={SARA} ways={{ back, open: vi.fn() }} />
    </SafeAreaInsetsContext>,
  );
  fireEvent.change(await screen.findByDisplayValue('Sara Hassan', {}, SLOW), { target: { value: 'Sara Ali' } });
  fireEvent.change(screen.getByDisplayValue('07701000103'), { target: { value: '07701000999' } });
  fireEvent.click(await screen.findByText('Supervisor', {}, SLOW));
  fireEvent.click(screen.getByText('Disabled'));
  app.controls.fail({ path: '/rest/v1/reps', method: 'PATCH', ...fault });
  fireEvent.click(screen.getByText('Save'));
  await screen.findByText(notice, {}, SLOW);
  await waitFor(() => expect(queryClient.isFetching()).toBe(0), SLOW); // the account is read again

  fireEvent.click(screen.getByText('Save'));
  await waitFor(() => expect(back).toHaveBeenCalled(), SLOW);
  const [row] = listOf(await authedFetch(repsPath({ search: 'sara.hassan' })), recordOf);
  const saved = { full_name: 'Sara Ali', phone: '07701000999', is_active: false, role: { name: 'Supervisor' } };
  expect(row).toMatchObject(saved);
});

test('a change that the backend passed over has failed', async () => {
  await enter(1003);
  expect(await refusalOf(accountWrites.update({ id: SARA, phone: null }))).toBe('not_found');
  expect(await refusalOf(accountWrites.resetPassword(SARA))).toBe('forbidden');
  const [row] = listOf(await authedFetch(repsPath({ search: 'sara.hassan' })), recordOf);
  expect(row?.['phone']).toBe('07701000103');
});

test('the console counts the same people and days as the team screens', async () => {
  await enter(1002);
  const read = async (who: number, path: string) => {
    const { status, text } = await testPhone(app, who).ask('GET', `/functions/v1${path}`);
    return { status, body: recordOf(JSON.parse(text)) };
  };
  const [attendance, monitoring, team] = await Promise.all(
    ['/app-hr/attendance', '/app-hr/monitoring', '/app-team'].map((path) => read(1002, path)),
  );
  const byRep = (list: unknown, figure: string) =>
    Object.fromEntries(
      listOf(list, recordOf)
        .filter(({ rep_id: id }) => id !== idOf(1002)) // the team screens leave out the manager himself
        .map((row) => [row['rep_id'], row[figure]]),
    );
  const [days, visits] = [attendance, monitoring].map((month) => recordOf(month?.body['data'])['reps']);
  const roster = team?.body['roster'];
  expect(byRep(days, 'days_worked')).toEqual(byRep(roster, 'days_worked'));
  expect(byRep(visits, 'actual_visits')).toEqual(byRep(roster, 'actual_visits'));
  expect(Object.keys(byRep(days, 'days_worked')).length).toBeGreaterThan(3);
  expect([await read(1050, '/app-hr/attendance'), await read(1002, '/app-hr/inbox')]).toMatchObject([
    { status: 403 },
    { status: 403 },
  ]);
});
