import { HIBA, LAYLA, MUSTAFA, BASIM, ZAID } from './members';
import { type Approval, type Desk, type Order, type Task, isOpen } from './records';

/** The steps of every order: name, title in both languages, role, and who holds it (nobody: it waits in the role's queue). */
export const CHAIN = [
  ['order_approval', 'Approve the order | الموافقة على الأمر', 'owner', BASIM],
  ['proforma', 'Get the proforma | استلام الفاتورة الأولية', 'bd', LAYLA],
  ['invoice_1', 'Check the first invoice | تدقيق الفاتورة الأولى', 'finance', HIBA],
  ['pay_1', 'First payment | الدفعة الأولى', 'owner', BASIM],
  ['production', 'Follow the production | متابعة التصنيع', 'logistics', ZAID],
  ['permits', 'Reserve the permits | حجز إجازات الاستيراد', 'permits', null],
  ['pay_2', 'Second payment | الدفعة الثانية', 'owner', BASIM],
  ['shipping', 'Follow the shipment | متابعة الشحنة', 'logistics', ZAID],
  ['clearance', 'Clear customs | التخليص الكمركي', 'logistics', ZAID],
  ['lab', 'Lab analysis | فحص المختبر', 'logistics', ZAID],
  ['sticker', 'Apply the stickers | لصق الستيكر', 'warehouse', MUSTAFA],
] as const;

export const stepsOf = ({ tasks }: Desk, order: Order): Task[] =>
  tasks.filter((task) => task.order === order && task.step);
export const currentStepOf = (desk: Desk, order: Order) => stepsOf(desk, order).find(isOpen);

export function requestApproval({ approvals }: Desk, task: Task, order: Order, requestedAt: string): Approval {
  const approval = { id: `ap-${task.id}`, task, order, requestedAt, status: 'pending' };
  approvals.push({ ...approval, decidedAt: null, note: null, bank: null, currency: null });
  return approvals.at(-1)!;
}

/** Finishing a step opens the next one, and taking that back locks it again. */
export function setStatus(desk: Desk, task: Task, status: string, actor: number, at: string): void {
  if (task.status === status) return;
  task.events.push({ type: 'status', text: `${task.status} -> ${status}`, meta: null, actor, at });
  task.status = status;
  task.completedAt = status === 'done' ? at : null;
  const { order, seq } = task;
  const next = order && seq ? stepsOf(desk, order)[seq] : undefined;
  if (!order || !next || !isOpen(next) || next.locked === (status !== 'done')) return;
  next.locked = status !== 'done';
  const asked = desk.approvals.findIndex((each) => each.task === next && each.status === 'pending');
  if (asked >= 0) desk.approvals.splice(asked, 1);
  if (next.locked) return;
  next.events.push({ type: 'system', text: 'Step opened', meta: null, actor: null, at });
  if (next.type === 'approval') requestApproval(desk, next, order, at);
}
