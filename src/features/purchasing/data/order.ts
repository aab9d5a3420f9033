import { isRecord, type JsonRecord, listOf, numberOf, oneOf, recordOf, textOf } from '@/core/feature/parse';

import { readApprovals } from './approval';
import {
  brandOf,
  everyOf,
  flags,
  numbers,
  numbersOrZero,
  type Read,
  rowsOf,
  texts,
  textsOrEmpty,
  withIds,
} from './fields';
import { readFile } from './file';
import { assigneeOf } from './task';

const ARRIVAL_STAGES = ['under_analysis', 'awaiting_sticker', 'sellable'] as const;
export type ArrivalStage = (typeof ARRIVAL_STAGES)[number];

export const readPermitIssue = (wire: unknown) =>
  isRecord(wire) && textOf(wire['kind'])
    ? {
        ...textsOrEmpty(wire, 'kind'),
        ...texts(wire, 'ends_on'),
        ...numbersOrZero(wire, 'products', 'qty'),
        ...numbers(wire, 'days_left'),
      }
    : null;

const orderFields = (wire: JsonRecord) => ({
  ...brandOf(wire),
  ...textsOrEmpty(wire, 'status'),
  ...texts(wire, 'po_date', 'shipped_date', 'eta_aqaba', 'eta_trebel', 'delivered_date', 'created_at'),
  ...numbers(wire, 'total_units', 'item_count'),
  arrival_stage: oneOf(wire['arrival_stage'], ARRIVAL_STAGES),
  permit_issue: readPermitIssue(wire['permit_issue']),
});

const readOrder = withIds(['id', 'po_number'], orderFields);
export type PoOrder = Read<typeof readOrder>;
export const readOrders = (value: unknown): PoOrder[] => rowsOf(value, readOrder);

function readItemPermit(value: unknown) {
  const wire = recordOf(value);
  const state = oneOf(wire['state'], ['ok', 'short', 'ended', 'none'] as const);
  return state && { state, ...numbers(wire, 'need', 'left', 'days_left'), ...texts(wire, 'ends_on') };
}

const readItem = withIds(['id'], (wire) => ({
  ...texts(wire, 'sku_name', 'expiry_date'),
  ...numbers(wire, 'quantity'),
  permit: readItemPermit(wire['permit']),
}));
export type PoOrderItem = Read<typeof readItem>;

function readShipmentEvent(value: unknown) {
  const event = texts(recordOf(value), 'type', 'date', 'location', 'vessel', 'description');
  return event.type || event.description || event.location ? event : null;
}
export type PoShipmentEvent = Read<typeof readShipmentEvent>;

const readShipment = withIds(['id'], (wire) => ({
  ...texts(wire, 'container_number', 'shipping_line', 'vessel_name', 'ship_date', 'eta_aqaba', 'eta_aqaba_first'),
  ...texts(wire, 'actual_arrival_aqaba', 'eta_trebel', 'actual_arrival_trebel'),
  ...textsOrEmpty(wire, 'status'),
  eta_changes: everyOf(wire['eta_changes'], (change) => texts(change, 'at', 'old', 'new')),
  tracking: wire['tracking'] === 'on' ? ('on' as const) : ('off' as const),
  last_event: readShipmentEvent(wire['last_event']),
  next_event: readShipmentEvent(wire['next_event']),
  events: listOf(wire['events'], readShipmentEvent),
}));
export type PoShipment = Read<typeof readShipment>;
const readShipments = (value: unknown): PoShipment[] => listOf(value, readShipment);

export function readOrderPlan(value: unknown) {
  const wire = recordOf(value);
  const plan = listOf(wire['payment_plan'], (entry) => {
    const line = recordOf(entry);
    const [pct, when] = [numberOf(line['pct']), textOf(line['when'])];
    if (pct === null || !when) return null;
    const amount = numberOf(line['amount_usd']);
    return { pct, when, amount, ...numbers(line, 'offset_days', 'lc_days'), ...texts(line, 'method') };
  });
  return {
    total: numberOf(wire['actual_value_usd']) ?? numberOf(wire['estimated_value_usd']),
    units: numberOf(wire['total_units']),
    plan,
    plan_changed: wire['payment_plan_changed'] === true,
    ...texts(wire, 'paused_at', 'pause_reason', 'cancelled_at'),
  };
}
export type PoOrderPlan = Read<typeof readOrderPlan>;

/** One answer carries the order, its payment plan and its files. */
export const readOrderDetail = withIds(['id', 'po_number'], (wire) => ({
  ...orderFields(wire),
  ...texts(wire, 'confirmed_date', 'production_start_date', 'ready_to_ship_date'),
  items: listOf(wire['items'], readItem),
  shipments: readShipments(wire['shipments']),
  plan: readOrderPlan(wire),
  documents: listOf(wire['documents'], readFile),
}));
export type PoOrderDetail = Read<typeof readOrderDetail>;

const readStep = withIds(['task_id'], (wire) => ({
  ...texts(wire, 'step', 'assignee_user_id', 'due_date', 'completed_at'),
  ...textsOrEmpty(wire, 'title'),
  ...numbers(wire, 'seq', 'installment_no'),
  ...flags(wire, 'locked'),
  ...assigneeOf(wire),
  status: textOf(wire['status']) ?? 'open',
}));
export type PoChainStep = Read<typeof readStep>;

export const readChain = withIds(['po_id'], (wire) => ({
  ...texts(wire, 'po_number', 'order_approval', 'paused_at', 'pause_reason', 'cancelled_at'),
  ...textsOrEmpty(wire, 'status'),
  steps: listOf(wire['steps'], readStep).toSorted((a, b) => (a.seq ?? 0) - (b.seq ?? 0)),
  approvals: readApprovals(wire['approvals']),
}));
export type PoChain = Read<typeof readChain>;
