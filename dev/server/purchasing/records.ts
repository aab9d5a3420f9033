import type { Json } from '../area';
import type { Brand } from '../people';

export interface Order {
  readonly id: string;
  readonly number: string;
  readonly brand: Brand;
  status: string;
  readonly arrivalStage: string | null;
  readonly items: readonly { readonly sku: string; readonly quantity: number }[];
  /** By their names on the wire. */
  readonly dates: Readonly<Record<string, string>>;
  readonly shipments: readonly Json[];
}

export interface TaskEvent {
  readonly type: string;
  readonly text: string | null;
  readonly meta: Json | null;
  readonly actor: number | null;
  readonly at: string;
}

/** People are named by their employee number. */
export interface Task {
  readonly id: string;
  readonly title: string;
  readonly type: string;
  readonly details: string | null;
  readonly order: Order | null;
  readonly brand: Brand | null;
  readonly creator: number | null;
  readonly remind: number | null;
  /** Its name and place in the chain of its order. */
  readonly step: string | null;
  readonly seq: number | null;
  readonly installment: number | null;
  readonly sku: string | null;
  readonly events: TaskEvent[];
  status: string;
  locked: boolean;
  assignee: number | null;
  role: string | null;
  due: string | null;
  dueMoves: number;
  helpers: number[];
  followers: number[];
  result: string | null;
  stage: string | null;
  completedAt: string | null;
}

export interface Approval {
  readonly id: string;
  readonly task: Task;
  readonly order: Order;
  readonly requestedAt: string;
  status: string;
  decidedAt: string | null;
  note: string | null;
  bank: string | null;
  currency: string | null;
}

export interface Document {
  readonly id: string;
  readonly name: string;
  readonly type: string;
  readonly subtype: string | null;
  readonly entityType: string;
  readonly entityId: string;
  readonly by: number;
  readonly at: string;
}

export interface InvoiceCheck {
  readonly order: Order;
  readonly installment: number;
  readonly items: Json;
  readonly passed: boolean;
  readonly by: number;
  readonly at: string;
}

export interface Desk {
  readonly orders: readonly Order[];
  readonly tasks: Task[];
  readonly approvals: Approval[];
  readonly documents: Document[];
  readonly invoiceChecks: InvoiceCheck[];
  /** By product; one without an entry has no dates, and one may have its last day alone. */
  readonly registrations: Map<string, { readonly approved_on: string | null; readonly expires_on: string }>;
  /** Off, the app has to build its Today from the older lists. */
  servesToday: boolean;
}

const BLANK = {
  type: 'general',
  details: null,
  order: null,
  creator: null,
  remind: null,
  step: null,
  seq: null,
  installment: null,
  sku: null,
  status: 'open',
  locked: false,
  assignee: null,
  role: null,
  due: null,
  dueMoves: 0,
  result: null,
  stage: null,
  completedAt: null,
};

export function addTask({ tasks }: Desk, at: string, given: Partial<Task> & Pick<Task, 'title'>): Task {
  const actor = given.creator ?? null;
  const task: Task = {
    ...BLANK,
    id: `t-${tasks.length + 1}`,
    brand: given.order?.brand ?? null,
    helpers: [],
    followers: [],
    events: [{ type: 'created', text: actor ? null : 'Created automatically', meta: null, actor, at }],
    ...given,
  };
  tasks.push(task);
  return task;
}

export const isOpen = ({ status }: Task): boolean => status === 'open' || status === 'in_progress';

export const brandFields = (brand: Brand | null) => ({
  brand_id: brand?.id ?? null,
  brand_code: brand?.name.en.slice(0, 4).toUpperCase() ?? null,
  brand_name: brand?.name.en ?? null,
  brand_name_ar: brand?.name.ar ?? null,
});
