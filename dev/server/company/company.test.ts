/*
 * Runs the sample company's server at chosen instants and checks that what phones are sent agrees
 * with the records behind it. The first suite starts one server per date and compares screen
 * figures with sums made here from invoices, debts, visits and targets. The second suite shares
 * one server at noon on 2026-12-19, changes it through control requests or direct writes to its
 * state, and reads the result back. Its tests run in order on that shared state, so what one of
 * them leaves behind stays for the next until a reset.
 */
import { afterAll, beforeAll, describe, expect, test } from 'vitest';

import { addDays, dayDiff } from '@/core/format/days';
import { parsePerformance } from '@/features/today/model/performance';

import type { Json } from '../area';
import { type Server, startServer } from '../createServer';
import { BRANDS, DERMALIN, idOf, personOf } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { testPhone } from '../testPhone';
import { achievementOf, erpAchievementOf } from './achievement';
import { by, sum } from './by';
import { monthSoFar, nowOf, spanOf } from './calendar';
import { clientIdOf } from './clientId';
import { clientsOf, listOf } from './clients';
import { addPayment, debtsOf, isOpen, paymentsOf } from './debts';
import { flagsOf } from './flags';
import { leaveOn } from './leave';
import { invoicesOf, linesOf, total } from './ledger';
import { PRODUCTS } from './products';
import type { Invoice } from './records';
import { companyStockOf } from './stock';
import { setTarget, targetOf } from './targets';
import { visitById, visitsOf } from './visits';
import { workDaysOf } from './workDays';

const SARA = idOf(1003);
/** She is credited with what the ERP sells in her province. */
const DUAA = idOf(1009);
/**
 * The given time is read at UTC+3 and the clock stands still there. '2027-01-01T00:05' is still
 * 21:05 on 31 December in UTC, so code that took the day from UTC would land in the wrong day,
 * month and year.
 */
const startAt = (time: string) => startServer({ now: () => Date.parse(`${time}+03:00`) });

/**
 * Goes through the app's own parser for the performance part, so the tests see the figures as the
 * app would read them; the other parts stay plain JSON.
 */
async function todayOf(server: Server, employee: number) {
  const { text } = await testPhone(server, employee).ask('GET', '/bootstrap');
  const { today } = JSON.parse(text) as { today: { performance: unknown; kpi: Json; glance: Json } };
  return { ...today, performance: parsePerformance(today.performance) };
}

/** Added up from the bare invoices, without the ledger's own sums. */
const delivered = (invoices: readonly Invoice[]) =>
  invoices.flatMap(({ lines }) => lines).filter(({ missed }) => !missed);
const piecesIn = (invoices: readonly Invoice[]) => sum(delivered(invoices), ({ pieces }) => pieces);
/**
 * Uses the price stored on each line, which for a depot differs from the product's list price.
 */
const dinarsIn = (invoices: readonly Invoice[]) => sum(delivered(invoices), ({ pieces, price }) => pieces * price);

// The first seven cases give each weekday once, and several sit on an edge as well: a minute
// before midnight, the first and the last day of a month, the first minutes of a year.
describe.each([
  ['a Saturday', '2026-12-19T12:00'],
  ['a Sunday', '2026-12-20T07:00'],
  ['a Monday', '2026-12-21T23:59'],
  ['a Tuesday, the first of a month', '2026-12-01T10:00'],
  ['a Wednesday', '2027-03-31T15:00'],
  ['a Thursday', '2026-12-24T02:00'],
  ['a Friday', '2026-12-25T12:00'],
  ['the first minutes of a year', '2027-01-01T00:05'],
])('on %s', (_, time) => {
  let server: Server;
  beforeAll(async () => {
    // One server serves all tests of a date, so the tests in this suite must leave its state as
    // they found it.
    server = await startAt(time);
  });
  afterAll(() => server.close());

  test("Today's figures are the sums over the records", async () => {
    const { state } = server;
    const [month, today] = [monthSoFar(state), dayAt(state)];
    // Orders without a seller are credited to nobody, so they are left out of the expected team
    // figures too.
    const orders = invoicesOf(state, { source: 'channel', ...month }).filter(({ seller }) => seller);
    const billed = invoicesOf(state, { source: 'erp', ...month });
    // A visit that some rule excludes stays in the records but must not raise the count of visits
    // done.
    const visits = visitsOf(state, month).filter((visit) => visit.rep_id === SARA && !visit.not_counted_rule);
    // Drops the lines of products for which the seller has no target this month. Team pieces are
    // measured against targets, so such sales count in the dinars but not in the pieces.
    const aimed = ({ seller, lines, ...order }: Invoice): Invoice => ({
      ...order,
      seller,
      lines: lines.filter(({ sku }) => targetOf(state, personOf(state, seller ?? ''), sku, monthAt(state))),
    });
    // A product without a target adds nothing, so the sum runs over the whole product list.
    const target = sum(PRODUCTS, ({ sku }) => targetOf(state, personOf(state, SARA), sku, monthAt(state))?.pieces ?? 0);
    // Duaa's own channel orders are taken out here because her result comes from ERP sales; it is
    // worked out on the next line and added back in the expectation for 1001.
    const ofTeam = piecesIn(orders.filter(({ seller }) => seller !== DUAA).map(aimed));
    const ofDuaa = achievementOf(state, [personOf(state, DUAA)], month).achieved;

    expect(await todayOf(server, 1003)).toMatchObject({
      performance: {
        data: { pieces_sold: piecesIn(orders.filter(({ seller }) => seller === SARA)), pieces_target: target },
      },
      kpi: { visits: { done: visits.length, target: 200 } },
    });
    expect(await todayOf(server, 1001)).toMatchObject({
      performance: {
        data: { net: { amount: dinarsIn(orders) }, team_pieces: { pieces_sold: ofTeam + ofDuaa, reps: 7 } },
      },
      glance: { sales_today_iqd: dinarsIn(orders.filter(({ day }) => day === today)), in_field: 3, on_leave: 1 },
    });
    // Everything still owed at the end of a day. Settled invoices are in the list too and add
    // zero.
    const owed = (day: string) => sum(debtsOf(state, {}, day), ({ remaining }) => remaining);
    // Money collected is not read from the payments but derived: what was owed yesterday, plus
    // what was billed today, less what is owed now. With 1,000 owed, 300 billed and 900 left, 400
    // came in. Credit notes lower both the billed sum and the debt, so they cancel out.
    const billedToday = dinarsIn(billed.filter(({ day }) => day === today));
    expect(await todayOf(server, 1000)).toMatchObject({
      performance: { data: { mtd: { amount: dinarsIn(billed) } } },
      glance: {
        sales_today_iqd: billedToday,
        collected_today_iqd: owed(addDays(today, -1)) + billedToday - owed(today),
      },
    });
  });

  test('a closed month comes to what its targets were made for', () => {
    const { state } = server;
    // last month's orders may still be cancelled
    const month = spanOf(monthAt(state, -2));
    const reached = [1003, 1011, 1062, 1007].map((no) => {
      const { achieved, target } = achievementOf(state, [personOf(state, no)], month);
      // A missing target becomes a division by zero, which gives Infinity or NaN and fails the
      // comparison below.
      return Math.round((100 * achieved) / (target ?? 0));
    });
    // The same percentages are expected for every start date, so the sample sales have to follow
    // the targets of whichever month lies two back.
    expect(reached).toEqual([108, 95, 80, 55]);
    expect(BRANDS.map(({ id }) => Math.round(erpAchievementOf(state, month, [id]).pct ?? 0))).toEqual([108, 107, 75]);
  });

  test('nothing lies in the future, outside a work day, on leave or before somebody began', () => {
    const { state } = server;
    const now = nowOf(state);
    // Keyed by id so that each visit can be held against the work day it names.
    const days = new Map(workDaysOf(state).map((day) => [day.id, day]));
    const odd = visitsOf(state).filter(({ rep_id, shift_id, business_day, started_at, ended_at }) => {
      const day = days.get(shift_id ?? '');
      // A visit still going on is treated as ending now, so it passes the check on the future but
      // must still fit in its work day.
      const end = ended_at ?? now;
      // A visit without a work day passes. One that names a work day which does not exist counts
      // as odd, because the lookup then gives undefined.
      const isInDay = !shift_id || (day && day.started_at <= started_at && end <= (day.ended_at ?? now));
      // Leave that still waits for a decision does not keep anybody from visiting.
      const isAway = leaveOn(state, business_day).some(({ employee, approved }) => approved && employee === rep_id);
      return end > now || !isInDay || isAway || business_day < personOf(state, rep_id).startedOn;
    });
    expect(odd).toEqual([]);
    expect([...days.values()].filter(({ ended_at }) => ended_at && ended_at > now)).toEqual([]);
    for (const { visit_ids, employee_id, business_day, raised_at } of flagsOf(state).values()) {
      expect(raised_at <= now).toBe(true);
      // putFlag looks up a flag's visits by the flag's employee and day, so a visit of another
      // person or day would lose its client's name on the phone.
      for (const id of visit_ids) expect(visitById(state, id)).toMatchObject({ rep_id: employee_id, business_day });
    }
    // These count the flags on one reader's phone. A flag is copied to every manager above the
    // employee, so a higher manager can hold more of them.
    expect([1002, 1000].map((no) => state.collections.list('visit_flags', idOf(no)).length)).toEqual([4, 5]);
    expect(invoicesOf(state, { source: 'channel', sellers: [idOf(1009)], to: spanOf(monthAt(state, -2)).to })).toEqual(
      [],
    );
  });

  test('the cases that screens need are there', () => {
    const { state } = server;
    const today = dayAt(state);
    // Cancelled orders are left out, so they do not make a customer look active.
    const orders = invoicesOf(state, { source: 'channel', from: addDays(today, -100), status: ['sale', 'partial'] });
    // Takes the last order of each customer as the latest one, which holds because invoicesOf
    // returns the samples by day.
    const silent = [...by(orders, ({ customer }) => customer).values()].map((own) =>
      dayDiff(own.at(-1)?.day ?? '', today),
    );
    // No customer may have a last order between 45 and 60 days old, both ends included.
    expect(silent.filter((days) => days >= 45 && days <= 60)).toEqual([]);

    const debts = debtsOf(state);
    const late = debts.filter((debt) => isOpen(debt) && debt.daysPastDue > 90);
    expect([late.length, by(late, ({ invoice }) => invoice.store).size]).toEqual([12, 2]);
    expect(late.filter(({ daysPastDue }) => daysPastDue > 365)).toHaveLength(3);
    // Payments, discounts and returns together may never exceed the value of an invoice.
    expect(debts.filter(({ remaining }) => remaining < 0)).toEqual([]);
    expect(
      by(debtsOf(state, { sellers: ['14'] }).filter(isOpen), ({ invoice }) => invoice.customer).size,
    ).toBeGreaterThan(40);

    // Days that the stock lasts at the present monthly rate: 60 sellable pieces at 100 a month
    // give 18 days.
    const cover = companyStockOf(state).map(({ sellable, perMonth }) => Math.round((30 * sellable) / perMonth));
    // The comparer is needed because the default sort compares numbers as text and would put 18
    // before 9.
    expect(cover.filter((days) => days < 30).toSorted((a, b) => a - b)).toEqual([9, 18, 24, 28]);
  });
});

describe('changes', () => {
  let server: Server;
  beforeAll(async () => {
    server = await startAt('2026-12-19T12:00');
  });
  afterAll(() => server.close());

  const control = (name: string, body: Json) => testPhone(server, 1000).ask('POST', `/__control/${name}`, body);
  // The kind has to be checked before pieces_sold can be read; an employee whose performance is of
  // another kind gives NaN.
  async function soldBy(employee: number) {
    const { performance } = await todayOf(server, employee);
    return performance.kind === 'rep_sales' ? performance.data.pieces_sold : NaN;
  }

  test('an invoice shows on Today, and is gone after a reset', async () => {
    const before = await soldBy(1003);
    // With nothing else given, the control makes a channel order of today for client 22 and
    // credits the client's first holder, which has to be 1003 for this test.
    await control('company/invoice', { lines: [{ sku: 'GAST-20', pieces: 25 }] });
    expect((await control('company/invoice', { lines: [{ sku: 'NONE', pieces: 1 }] })).status).toBe(400);
    // Exactly 25 more also shows that the refused invoice left nothing behind.
    expect(await soldBy(1003)).toBe(before + 25);
    server.controls.reset();
    expect(await soldBy(1003)).toBe(before);
  });

  test('an approved outside invoice counts towards the target, and not in the ledger', async () => {
    const { state } = server;
    // A function, so that the ledger is read afresh after the decision.
    const ledger = () => total(linesOf(state, { source: 'channel', ...monthSoFar(state) })).pieces;
    const [before, pieces] = [await soldBy(1011), ledger()];
    const asked = state.collections.list('requests', idOf(1011)).find(({ data }) => data['type'] === 'outside_invoice');
    await control('requests/decide', { id: asked?.id });
    // The 36 pieces of the approved request reach the seller's result, while the ledger's total
    // for the month stays as it was.
    expect([await soldBy(1011), ledger()]).toEqual([before + 36, pieces]);
  });

  const get = async (who: number, path: string) => JSON.parse((await testPhone(server, who).ask('GET', path)).text);

  // Duaa is credited with a province, Noor has an invoice from outside and makes no visits
  test.each([1003, 1007, 1008, 1009, 1011])('the month of %i has one result on every page', async (no) => {
    // Object() turns a missing row into an empty object, so an absent employee reads as undefined
    // fields and the comparison fails, or falls back to null, in place of a thrown error.
    const of = (rows: readonly Json[]) => Object(rows.find(({ employee_id }) => employee_id === idOf(no)));
    const { performance, kpi } = await todayOf(server, no);
    const { pieces_sold: sold, pieces_target: target } = Object(performance).data;
    const { skus } = (await get(no, '/sales/targets')) as { skus: Record<string, number>[] };
    // Products without a target are left out, as their sales do not count towards the result.
    const aimed = skus.filter(({ pieces }) => pieces);
    const delegate = `/sales/delegate/${idOf(no)}?bi=1`;
    // Guards the comparisons below, which would also hold if every page showed zero.
    expect(sold).toBeGreaterThan(0);
    // Three pages are compared in one object, so a failure shows which of them differs. On the
    // targets page alpha_pieces stands for the whole result where it is present; otherwise sold
    // and outside pieces are added.
    expect({
      score: [Object(kpi['sales']).sold, Object(kpi['sales']).target],
      targets: [
        sum(aimed, (sku) => sku['alpha_pieces'] ?? (sku['sold_pieces'] ?? 0) + (sku['outside_pieces'] ?? 0)),
        sum(aimed, ({ pieces = 0 }) => pieces),
      ],
      sales: await get(1001, delegate).then(({ team_target: own }) => [own.achieved_pieces, own.target_pieces]),
    }).toEqual({ score: [sold, target], targets: [sold, target], sales: [sold, target] });

    const { groups } = (await get(1000, '/owner/payroll')) as { groups: { rows: Json[] }[] };
    const { detail } = of(groups.flatMap(({ rows }) => rows));
    // One decimal place: 2 of 3 pieces give round(666.67) / 10, which is 66.7. The sales and
    // founders pages must already send that precision, while the payroll figure is rounded here.
    const pct = Math.round((1000 * sold) / target) / 10;
    expect({
      sales: (await get(no, '/sales/summary')).me.achievement_pct,
      founders: of((await get(1090, '/founders/reports/targets?period=this_month')).reps.rows).pct,
      payroll: Math.round(10 * detail.target_pct) / 10,
    }).toEqual({ sales: pct, founders: pct, payroll: pct });

    // Somebody who makes no visits has no such figure, and null on each side lets the pages still
    // be compared.
    const visits = Object(kpi['visits']).done ?? null;
    const onList = of((await get(1001, '/field/visits')).reps).done ?? null;
    expect([detail.visits_done, onList]).toEqual([visits, visits]);

    // this month's rules foresee its end
    const last = monthAt(server.state, -1);
    const { metrics } = of((await get(1001, `/kpi/month-rules?month=${last}`)).people);
    const { team_target } = await get(1001, `${delegate}&period=${last}`);
    const { pct: visited = null } = of((await get(1001, `/field/visits?period=${last}`)).reps);
    // The array must have exactly seven metrics. An empty object accepts any metric, so just the
    // first two values are checked: visits and pieces.
    expect(metrics).toMatchObject([
      { value: visited },
      { value: Math.round(team_target.pieces_pct) },
      {},
      {},
      {},
      {},
      {},
    ]);
  });

  test("a team's month has one result, with the target of whoever has no sales account yet", async () => {
    for (const no of [1002, 1004, 1005]) {
      const { performance, kpi } = await todayOf(server, no);
      const { pieces_sold: sold, pieces_target: target } = Object(performance).data.team_pieces;
      const { members } = (await get(no, '/sales/summary')).team as { members: Record<string, number | null>[] };
      // A member without a figure counts as zero, so the sum still has to reach the team's total.
      const all = (name: string) => sum(members, (member) => member[name] ?? 0);
      expect(kpi).toMatchObject({ sales: { sold, target } });
      expect([all('targeted_pieces_mtd'), all('sku_target_pieces')]).toEqual([sold, target]);
    }
    const { data } = Object((await todayOf(server, 1001)).performance);
    const { pieces_sold: achieved_pieces, pieces_target: target_pieces } = data.team_pieces;
    const both = { achieved_pieces, target_pieces };
    expect(await get(1001, '/sales/summary?bi=1')).toMatchObject({ team_target: both, target: { value: data.target } });
    expect(await get(1001, '/sales/targets/overview')).toMatchObject({ total: both });
    expect(await get(1001, '/functions/v1/app-sales/summary')).toMatchObject({
      mtd_revenue: data.net.amount,
      total_target_revenue: data.target.amount,
    });
  });

  // Works on one product of one employee. December's standing target of 150 holds from that month
  // on, January's own 90 replaces it for January alone, and February is back at 150. November,
  // before both, has the brand's 100, and September has none.
  test("a month's own target goes before a standing one, and that before the brand's", () => {
    const { state } = server;
    const rusul = personOf(state, 1061);
    const place = { holder: rusul.id, sku: 'CARD-5' };
    setTarget(state, { ...place, scope: 'standing', month: '2026-12' }, 150, SARA);
    setTarget(state, { ...place, scope: 'month', month: '2027-01' }, 90, SARA);
    const months = ['2026-09', '2026-11', '2026-12', '2027-01', '2027-02'];
    expect(months.map((month) => targetOf(state, rusul, 'CARD-5', month)?.pieces)).toEqual([
      undefined,
      100,
      150,
      90,
      150,
    ]);
    // Null ends the standing target from February 2027. January keeps its own 90, and March falls
    // back to the brand's 100.
    setTarget(state, { ...place, scope: 'standing', month: '2027-02' }, null, SARA);
    expect([months[3]!, '2027-03'].map((month) => targetOf(state, rusul, 'CARD-5', month))).toMatchObject([
      { pieces: 90 },
      { pieces: 100, source: 'brand' },
    ]);
    // Next month the employee has no target, which must come out as null and not as zero, though
    // the brand already has one.
    expect(achievementOf(state, [personOf(state, 1011)], spanOf('2027-01')).target).toBeNull();
    expect(erpAchievementOf(state, spanOf('2027-01'), [DERMALIN.id]).target).toBeGreaterThan(0);
  });

  test('what a collector took is not paid a second time later', () => {
    const { state, controls } = server;
    // An invoice of the last few days is likely to have its sample payments still ahead, which is
    // what the test needs.
    const [debt] = debtsOf(state, { from: addDays(dayAt(state), -5) });
    const { no: invoice = '', customer = '' } = debt?.invoice ?? {};
    const amount = debt?.remaining ?? 0;
    addPayment(state, { id: 'r-1', invoice, customer, salesman: '14', day: dayAt(state), at: nowOf(state), amount });
    // Moves the clock 120 days on, so sample payments that were still to come would show by now.
    controls.setClock({ offsetMs: 120 * 86_400_000 });
    // One payment is left because paymentsOf drops the samples of an invoice that are later than
    // money a collector took for it.
    expect(paymentsOf(state).filter((payment) => payment.invoice === invoice)).toMatchObject([{ id: 'r-1' }]);
    controls.reset();
  });

  test('a claim finds its client however the name is spelt', async () => {
    const { state } = server;
    expect([clientsOf(state).size, listOf(state, SARA).length]).toEqual([600, 120]);
    // The query ends its first word in heh where the usual spelling has teh marbuta, so a plain
    // text match would miss it.
    const { text } = await testPhone(server, 1003).ask(
      'GET',
      `/field/client-pick?q=${encodeURIComponent('صيدليه الشفاء')}`,
    );
    expect(JSON.parse(text)).toMatchObject({ items: [{ client_id: clientIdOf(25) }, { client_id: clientIdOf(26) }] });
  });
});
