import { trimmedOf } from '../../../src/core/feature/parse';
import type { Json, State } from '../area';
import { nowOf } from '../company/calendar';
import { refuse } from '../http/refuse';
import { setStatus, stepsOf } from './chain';
import { deskOf } from './desk';
import { invalid } from './invalid';
import { BASIM, LAYLA, type MemberAsk, isApprover, memberRoute, namesOf } from './members';
import { valueOf } from './onOrder';
import { permitIssueOf } from './permits';
import { type Approval, type Order, brandFields } from './records';

const BANKS = [
  { id: 'bank-1', name: 'Nahrain Trade Bank', name_ar: 'مصرف النهرين التجاري' },
  { id: 'bank-2', name: 'Sumer Gate Bank', name_ar: 'مصرف بوابة سومر' },
];

export function paymentPlanOf(order: Order) {
  const first = Math.round(valueOf(order) * 0.3);
  return [
    { pct: 30, when: 'on_order', method: 'TT', amount_usd: first },
    { pct: 70, when: 'before_shipping', offset_days: 7, method: 'LC', lc_days: 90, amount_usd: valueOf(order) - first },
  ];
}

function checksOf(state: State, { order, task, status }: Approval) {
  if (status !== 'pending') return [];
  const check = (key: string, verdict: string, en: string, ar: string) => ({ key, state: verdict, en, ar });
  const issue = permitIssueOf(state, order)?.kind;
  const permit =
    issue === 'ended'
      ? check('permit', 'block', 'The import permit has ended', 'إجازة الاستيراد منتهية')
      : issue
        ? check('permit', 'warn', 'The permit does not cover the whole order', 'الإجازة ما تغطي كل الكمية')
        : check('permit', 'ok', 'The permit covers the order', 'الإجازة تغطي الكمية');
  const other = task.installment
    ? check('invoice', 'ok', 'The invoice was checked', 'الفاتورة مدققة')
    : check('price', 'warn', 'The price is 4% above the last order', 'السعر أعلى 4% من آخر أمر');
  return [permit, other];
}

export function approvalView({ state, me }: MemberAsk, approval: Approval) {
  const { id, task, order, status, note, bank, currency, decidedAt } = approval;
  return {
    id,
    status,
    note,
    kind: task.installment ? 'payment' : 'order',
    task_id: task.id,
    po_id: order.id,
    po_number: order.number,
    ...brandFields(order.brand),
    installment_no: task.installment,
    amount: task.installment ? paymentPlanOf(order)[task.installment - 1]?.amount_usd : valueOf(order),
    currency,
    bank_id: bank,
    bank_name: BANKS.find((each) => each.id === bank)?.name,
    requested_at: approval.requestedAt,
    decided_at: decidedAt,
    ...namesOf(state, 'requested_by_name', LAYLA),
    ...namesOf(state, 'decided_by_name', decidedAt ? BASIM : null),
    can_decide: status === 'pending' && isApprover(me),
    checks: checksOf(state, approval),
  };
}

const STATUSES = new Map([
  ['approve', 'approved'],
  ['reject', 'rejected'],
  ['send_back', 'sent_back'],
]);

export function decide(state: State, id: unknown, body: Json): void {
  const desk = deskOf(state);
  const approval = desk.approvals.findLast((each) => each.id === id) ?? refuse(404, 'not_found');
  const { task, order } = approval;
  const text = (name: string) => trimmedOf(body[name]);
  const status = STATUSES.get(text('decision') ?? '') ?? invalid('Unknown decision');
  const [note, bank, currency] = [text('note'), text('bank_id'), text('currency')];
  if (approval.status !== 'pending') refuse(409, 'conflict', {}, 'Already decided');
  if (status !== 'approved' && !note) invalid('A note is required');
  if (status === 'approved' && checksOf(state, approval).some((check) => check.state === 'block'))
    invalid('A check blocks this approval');
  if (status === 'approved' && task.installment && !(bank && currency)) invalid('A bank is required');
  Object.assign(approval, { status, note, bank, currency, decidedAt: nowOf(state) });
  if (status === 'approved') setStatus(desk, task, 'done', BASIM, nowOf(state));
  if (status === 'approved' && !task.installment) order.status = 'confirmed';
  if (status !== 'rejected' || task.installment) return;
  order.status = 'cancelled';
  for (const step of stepsOf(desk, order)) step.status = 'cancelled';
}

export const approvalRoutes = [
  memberRoute('GET', '/po/banks', 'po.view', () => BANKS),
  memberRoute('GET', '/po/approvals', 'po.view', (ask) => {
    const [status, order] = [ask.query.get('status'), ask.query.get('po_id')];
    return deskOf(ask.state)
      .approvals.filter((each) => (status === 'all' || each.status === status) && (!order || each.order.id === order))
      .map((each) => approvalView(ask, each));
  }),
  memberRoute('POST', '/po/approvals/:id/decide', 'po.view', ({ state, me, body }, { id }) =>
    isApprover(me) ? decide(state, id, body) : refuse(403, 'forbidden'),
  ),
];
