import { type Json, type State, perState } from '../area';
import { PRODUCTS } from '../company/products';
import { samplePdf } from '../core/samplePdf';
import { type Brand, CARDEVA, DERMALIN, GASTERA } from '../people';
import { dayAt, isoAt } from '../sampleTime';
import { CHAIN, requestApproval } from './chain';
import { LAYLA, MUSTAFA, ZAID } from './members';
import { PAPERS, addDocument } from './papers';
import { type Desk, type Order, type Task, addTask } from './records';

/** Name, brand, status, age in days, the step that is open, and what is ordered. */
const ORDERS: readonly (readonly [string, Brand, string, number, string | null, Record<string, number>])[] = [
  ['new', CARDEVA, 'po_submitted', 2, 'order_approval', { 'CARD-XR': 3000, 'CARD-PLUS': 2400 }],
  ['pay', GASTERA, 'confirmed', 14, 'pay_1', { 'GAST-20': 9000, 'GAST-40': 4000 }],
  ['invoice', CARDEVA, 'confirmed', 36, 'invoice_1', { 'CARD-10': 6000 }],
  ['stuck', DERMALIN, 'ready_to_ship', 75, 'pay_2', { 'DERM-15': 5000, 'DERM-LOT': 1800 }],
  ['sea', GASTERA, 'in_transit', 100, 'shipping', { 'GAST-SUSP': 8000, 'CARD-20': 4200 }],
  ['border', CARDEVA, 'at_trebel', 130, 'clearance', { 'CARD-PLUS': 2000 }],
  ['lab', CARDEVA, 'delivered', 165, 'lab', { 'CARD-5': 4000 }],
  ['sold', DERMALIN, 'delivered', 240, null, { 'DERM-30': 7000 }],
  ['cancelled', GASTERA, 'cancelled', 60, null, { 'GAST-CHEW': 3000 }],
];
const ARRIVAL_STAGES: Readonly<Record<string, string>> = { lab: 'under_analysis', sold: 'sellable' };
/** Days from the order to each date. */
const MILESTONES = Object.entries({
  po_date: 0,
  confirmed_date: 5,
  ready_to_ship_date: 70,
  shipped_date: 80,
  delivered_date: 140,
});
const MISSING = new Set(['sea/packing_list', 'sea/bill_of_lading', 'stuck/permit']);

function containersOf(state: State, name: string): Json[] {
  const day = (shift: number) => dayAt(state, shift);
  const line = { shipping_line: 'Blue Anchor', vessel_name: 'Mare Azzurro' };
  const atSea = { ...line, status: 'in_transit', ship_date: day(-20), eta_aqaba: day(5), eta_trebel: day(12) };
  if (name === 'sea')
    return [
      {
        ...atSea,
        id: 'c-1',
        container_number: 'BLAU4471203',
        tracking: 'on',
        eta_aqaba_first: day(-4),
        eta_changes: [{ at: isoAt(state, -2, '09:00'), old: day(-4), new: day(5) }],
        last_event: { description: 'Departed', location: 'Port Said', date: day(-1) },
        next_event: { description: 'Arrival', location: 'Aqaba', date: day(5) },
      },
      { ...atSea, id: 'c-2', container_number: 'BLAU4471219' },
    ];
  const arrived = { actual_arrival_aqaba: day(-9), actual_arrival_trebel: day(-2) };
  return name === 'border'
    ? [{ ...line, ...arrived, id: 'c-3', container_number: 'BLAU3920551', status: 'customs' }]
    : [];
}

function orderOf(state: State, [name, brand, status, age, , items]: (typeof ORDERS)[number], at: number): Order {
  const passed = MILESTONES.filter(([, days]) => days <= age).map(([field, days]) => [field, dayAt(state, days - age)]);
  const due = name === 'sea' ? { eta_aqaba: dayAt(state, 5), eta_trebel: dayAt(state, 12) } : {};
  return {
    id: `po-${name}`,
    number: `PO-${1049 - at}`,
    brand,
    status,
    arrivalStage: ARRIVAL_STAGES[name] ?? null,
    items: Object.entries(items).map(([sku, quantity]) => ({ sku, quantity })),
    dates: { ...Object.fromEntries(passed), ...due },
    shipments: containersOf(state, name),
  };
}

function addChain(state: State, desk: Desk, order: Order, [name, , , age, openStep]: (typeof ORDERS)[number]): void {
  const open = openStep ? CHAIN.findIndex(([step]) => step === openStep) : CHAIN.length;
  // the first step ends on the day of the order
  const doneAt = (at: number) => isoAt(state, Math.round(((age - 1) * Math.max(0, at)) / open) - age, '11:00');
  for (const [at, [step, title, role, assignee]] of CHAIN.entries()) {
    const task = addTask(desk, isoAt(state, -age, '10:00'), {
      id: `t-${name}-${step}`,
      type: role === 'owner' ? 'approval' : step === 'lab' ? 'lab' : 'step',
      title,
      order,
      step,
      role,
      assignee,
      seq: at + 1,
      installment: Number(step.at(-1)) || null,
      status: at < open ? 'done' : 'open',
      completedAt: at < open ? doneAt(at) : null,
      locked: at > open,
      due: at === open ? dayAt(state, { border: -2, lab: 0, sea: 5 }[name] ?? 2) : null,
    });
    if (at === open && at > 0)
      task.events.push({ type: 'system', text: 'Step opened', meta: null, actor: null, at: isoAt(state, -1, '12:00') });
    if (role !== 'owner' || at > open) continue;
    const approval = requestApproval(desk, task, order, at < open ? doneAt(at - 1) : isoAt(state, -1, '12:00'));
    const paid = task.installment ? { bank: 'bank-1', currency: 'USD' } : {};
    if (at < open) Object.assign(approval, { status: 'approved', decidedAt: doneAt(at), ...paid });
  }
  for (const { type, en, from } of PAPERS) {
    if (from > open || MISSING.has(`${name}/${type}`)) continue;
    const about = { type, subtype: null, entityType: 'po', entityId: order.id, by: ZAID, at: doneAt(from - 1) };
    const file = { mime: 'application/pdf', bytes: samplePdf(`${en}, ${order.number}`) };
    addDocument(state, desk, { ...about, name: `${order.number} ${en}.pdf` }, file);
  }
}

function addOwnTasks(state: State, desk: Desk): void {
  const add = (id: string, title: string, due: number | null, rest: Partial<Task>, age = 3) =>
    addTask(desk, isoAt(state, -age, '09:30'), {
      id: `t-${id}`,
      title,
      creator: LAYLA,
      due: due === null ? null : dayAt(state, due),
      ...rest,
    });
  const zaid = { assignee: ZAID };
  add('insurance', 'تجديد تأمين الشحن', -4, {
    ...zaid,
    followers: [LAYLA],
    details: 'البوليصة الحالية تنتهي آخر الشهر.',
  });
  add('quote', 'طلب عرض سعر للنقل البري', 1, { ...zaid, brand: GASTERA, remind: 3 });
  add('archive', 'أرشفة أوراق السنة الماضية', null, zaid);
  add('letter', 'كتاب تمديد إجازة ديرمالين', 3, { role: 'permits', brand: DERMALIN, type: 'permit_request' });
  add('shelves', 'تجهيز رفوف المخزن للشحنة', 6, { assignee: MUSTAFA, followers: [ZAID] }, 12);
  const registration = { ...zaid, type: 'registration', brand: DERMALIN, sku: 'DERM-GEL', stage: 'questions' };
  const { events } = add('register', 'تسجيل ديرمالين جل', 20, registration, 40);
  for (const [stage, days] of [
    ['submitted', -30],
    ['review', -20],
    ['questions', -2],
  ] as const)
    events.push({ type: 'stage', text: null, meta: { stage }, actor: ZAID, at: isoAt(state, days, '13:00') });
}

const EXPIRES_IN: Readonly<Record<string, number>> = { 'GAST-40': 90, 'DERM-LOT': -25 };
const [UNREGISTERED, HALF_REGISTERED] = ['DERM-GEL', 'GAST-CHEW'];

/** All that the purchase-order side holds. */
export const deskOf = perState((state): Desk => {
  const registrations = PRODUCTS.filter(({ sku }) => sku !== UNREGISTERED).map(({ sku }, at) => {
    const days = EXPIRES_IN[sku] ?? 600 + 45 * at;
    const from = sku === HALF_REGISTERED ? null : dayAt(state, days - 1826);
    return [sku, { approved_on: from, expires_on: dayAt(state, days) }] as const;
  });
  const desk: Desk = {
    orders: ORDERS.map((sample, at) => orderOf(state, sample, at)),
    tasks: [],
    approvals: [],
    documents: [],
    invoiceChecks: [],
    registrations: new Map(registrations),
    servesToday: true,
  };
  addOwnTasks(state, desk);
  for (const [at, order] of desk.orders.entries())
    if (order.status !== 'cancelled') addChain(state, desk, order, ORDERS[at]!);
  return desk;
});
