/*
 * Answers the order routes: the list, one order's details, its chain, papers, permit plan and
 * invoice checks. ofOrder finds the order from the path and hands it to a handler, which builds
 * its view from the desk at the time of the request. The views change nothing; addCheck is the one
 * handler that writes, and a passed check also moves the order's chain on through setStatus.
 */
import { recordOf } from '../../../src/core/sync/record';
import type { State } from '../area';
import { nowOf } from '../company/calendar';
import { productOf } from '../company/products';
import { refuse } from '../http/refuse';
import { personOf } from '../people';
import { approvalView, paymentPlanOf } from './approvals';
import { CHAIN, currentStepOf, setStatus, stepsOf } from './chain';
import { deskOf } from './desk';
import { documentsOf } from './documents';
import { type MemberAsk, memberRoute } from './members';
import { unitsOf, valueOf } from './onOrder';
import { PAPERS } from './papers';
import { itemPermitOf, permitIssueOf, permitPlanOf } from './permits';
import { type Order, type Task, brandFields } from './records';
import { holderFields, taskView } from './tasks';

/**
 * Also the head of detailOf, so a field added here shows in both. The dates are spread under their
 * own keys, and a later field of the same name would win.
 */
export const orderRow = (state: State, order: Order) => ({
  id: order.id,
  po_number: order.number,
  ...brandFields(order.brand),
  ...order.dates,
  status: order.status,
  arrival_stage: order.arrivalStage,
  total_units: unitsOf(order),
  item_count: order.items.length,
  permit_issue: permitIssueOf(state, order),
});

/**
 * A line has no id of its own, so the order's id and the sku make one. permitPlanOf builds the
 * same id, and the two must stay alike.
 */
const detailOf = (ask: MemberAsk, order: Order) => ({
  ...orderRow(ask.state, order),
  items: order.items.map(({ sku, quantity }) => ({
    id: `${order.id}/${sku}`,
    sku_name: productOf(sku).name.en,
    quantity,
    permit: itemPermitOf(ask.state, order, sku),
  })),
  shipments: order.shipments,
  estimated_value_usd: valueOf(order),
  payment_plan: paymentPlanOf(order),
  documents: documentsOf(ask, order.id),
});

const stepView = (ask: MemberAsk, task: Task) => ({
  task_id: task.id,
  step: task.step,
  seq: task.seq,
  title: task.title,
  status: task.status,
  locked: task.locked,
  installment_no: task.installment,
  due_date: task.due,
  completed_at: task.completedAt,
  ...holderFields(ask.state, task),
});

/**
 * Approvals are matched by object identity, so the order must be the desk's own object and not a
 * copy.
 */
function chainOf(ask: MemberAsk, order: Order) {
  const desk = deskOf(ask.state);
  return {
    po_id: order.id,
    po_number: order.number,
    status: order.status,
    steps: stepsOf(desk, order).map((task) => stepView(ask, task)),
    approvals: desk.approvals.filter((each) => each.order === order).map((each) => approvalView(ask, each)),
  };
}

export function papersOf(ask: MemberAsk, order: Order) {
  const desk = deskOf(ask.state);
  // Turns the current step's seq into an index that compares with `from` in PAPERS: seq 3 gives 2,
  // so an absent paper with `from` 2 or less is missing and the others come later. With no current
  // step the value is CHAIN.length, past every index, so nothing is left for later. A cancelled
  // order gets -1, so nothing is missing and has_chain is false.
  const reached = order.status === 'cancelled' ? -1 : (currentStepOf(desk, order)?.seq ?? CHAIN.length + 1) - 1;
  const held = documentsOf(ask, order.id);
  const counts = { have: 0, missing: 0, later: 0 };
  const groups: Record<string, unknown[]> = {};
  for (const { group, type, en, ar, who, from } of PAPERS) {
    const documents = held.filter((each) => each.document_type === type);
    const state = documents.length > 0 ? 'have' : from <= reached ? 'missing' : 'later';
    // Counts kinds of paper, not files: two proformas add one to `have`. A paper filed before its
    // step is reached counts as `have` too.
    counts[state]++;
    (groups[group] ??= []).push({ type, label_en: en, label_ar: ar, who, state, documents });
  }
  return { has_chain: reached >= 0, counts, groups };
}

/**
 * The id uses the position before the list is turned round. Checks are appended, so the first one
 * keeps `/0` even when it is shown last.
 */
const checksOf = ({ state }: MemberAsk, order: Order) => ({
  checks: deskOf(state)
    .invoiceChecks.filter((check) => check.order === order)
    .map(({ installment, items, passed, by, at }, n) => ({
      id: `${order.id}/${n}`,
      items,
      installment_no: installment,
      result: passed ? 'ok' : 'back',
      checked_at: at,
      checked_by_name: personOf(state, by).name.en,
    }))
    .toReversed(),
});

/**
 * Gives nothing back, so memberRoute answers with an empty object.
 */
function addCheck(ask: MemberAsk, order: Order): void {
  const { state, me, body } = ask;
  const desk = deskOf(state);
  // A missing number becomes NaN, no step is called `invoice_NaN`, and the answer is 404.
  const installment = Number(body['installment_no']);
  const step = stepsOf(desk, order).find((task) => task.step === `invoice_${installment}`) ?? refuse(404, 'not_found');
  if (!taskView(ask, step).can_act) refuse(403, 'forbidden');
  if (step.locked) refuse(409, 'conflict', {}, 'This step is locked');
  const items = recordOf(body['items']);
  // `every` is true for an empty list, hence the count. Only a strict true passes: {a: true, b: 1}
  // fails.
  const passed = Object.keys(items).length > 0 && Object.values(items).every((each) => each === true);
  // A failed check is recorded as well, but the step then keeps its status and can be checked
  // again.
  desk.invoiceChecks.push({ order, installment, items, passed, by: me.no, at: nowOf(state) });
  if (passed) setStatus(desk, step, 'done', me.no, nowOf(state));
}

/**
 * Looks the order up in one place, so a handler can rely on having one; an unknown id ends in 404
 * before it runs.
 */
const ofOrder = (method: string, tail: string, data: (ask: MemberAsk, order: Order) => unknown) =>
  memberRoute(method, `/po/orders/:id${tail}`, 'po.view', (ask, { id }) =>
    data(ask, deskOf(ask.state).orders.find((order) => order.id === id) ?? refuse(404, 'not_found')),
  );

export const orderRoutes = [
  memberRoute('GET', '/po/orders', 'po.view', ({ state }) =>
    deskOf(state).orders.map((order) => orderRow(state, order)),
  ),
  ofOrder('GET', '', detailOf),
  ofOrder('GET', '/chain', chainOf),
  ofOrder('GET', '/papers', papersOf),
  ofOrder('GET', '/permit-plan', ({ state }, order) => permitPlanOf(state, order)),
  ofOrder('GET', '/invoice-checks', checksOf),
  ofOrder('POST', '/invoice-checks', addCheck),
];
