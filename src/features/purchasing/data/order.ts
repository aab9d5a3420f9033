import {
  flagOf,
  isRecord,
  type JsonRecord,
  listOf,
  membersOf,
  numberOf,
  numberOrZero,
  oneOf,
  recordOf,
  textOf,
  textOrEmpty,
} from '@/core/feature/parse';

import { readApprovals } from './approval';
import { brandOf, everyOf, type Read, rowsOf, withIds } from './fields';
import { readFile } from './file';
import { assigneeOf } from './task';

const ARRIVAL_STAGES = ['under_analysis', 'awaiting_sticker', 'sellable'] as const;
export type ArrivalStage = (typeof ARRIVAL_STAGES)[number];

export const readPermitIssue = (wire: unknown) =>
  isRecord(wire) && textOf(wire['kind'])
    ? {
        kind: textOrEmpty(wire['kind']),
        ends_on: textOf(wire['ends_on']),
        ...membersOf(wire, numberOrZero, ['products', 'qty']),
        days_left: numberOf(wire['days_left']),
      }
    : null;

const orderFields = (wire: JsonRecord) => ({
  ...brandOf(wire),
  status: textOrEmpty(wire['status']),
  ...membersOf(wire, textOf, ['po_date', 'shipped_date', 'eta_aqaba', 'eta_trebel', 'delivered_date', 'created_at']),
  ...membersOf(wire, numberOf, ['total_units', 'item_count']),
  arrival_stage: oneOf(wire['arrival_stage'], ARRIVAL_STAGES),
  permit_issue: readPermitIssue(wire['permit_issue']),
});

const readOrder = withIds(['id', 'po_number'], orderFields);
export type PoOrder = Read<typeof readOrder>;
export const readOrders = (value: unknown): PoOrder[] => rowsOf(value, readOrder);

function readItemPermit(value: unknown) {
  const wire = recordOf(value);
  const state = oneOf(wire['state'], ['ok', 'short', 'ended', 'none'] as const);
  return (
    state && { state, ...membersOf(wire, numberOf, ['need', 'left', 'days_left']), ends_on: textOf(wire['ends_on']) }
  );
}

const readItem = withIds(['id'], (wire) => ({
  ...membersOf(wire, textOf, ['sku_name', 'expiry_date']),
  quantity: numberOf(wire['quantity']),
  permit: readItemPermit(wire['permit']),
}));
export type PoOrderItem = Read<typeof readItem>;

function readShipmentEvent(value: unknown) {
  const event = membersOf(recordOf(value), textOf, ['type', 'date', 'location', 'vessel', 'description']);
  return event.type || event.description || event.location ? event : null;
}
export type PoShipmentEvent = Read<typeof readShipmentEvent>;

const readShipment = withIds(['id'], (wire) => ({
  ...membersOf(wire, textOf, ['container_number', 'shipping_line', 'vessel_name', 'ship_date', 'eta_aqaba']),
  ...membersOf(wire, textOf, ['eta_aqaba_first', 'actual_arrival_aqaba', 'eta_trebel', 'actual_arrival_trebel']),
  status: textOrEmpty(wire['status']),
  eta_changes: everyOf(wire['eta_changes'], (change) => membersOf(change, textOf, ['at', 'old', 'new'])),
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
    return {
      pct,
      when,
      amount,
      ...membersOf(line, numberOf, ['offset_days', 'lc_days']),
      method: textOf(line['method']),
    };
  });
  return {
    total: numberOf(wire['actual_value_usd']) ?? numberOf(wire['estimated_value_usd']),
    units: numberOf(wire['total_units']),
    plan,
    plan_changed: wire['payment_plan_changed'] === true,
    ...membersOf(wire, textOf, ['paused_at', 'pause_reason', 'cancelled_at']),
  };
}
export type PoOrderPlan = Read<typeof readOrderPlan>;

/** One answer carries the order, its payment plan and its files. */
export const readOrderDetail = withIds(['id', 'po_number'], (wire) => ({
  ...orderFields(wire),
  ...membersOf(wire, textOf, ['confirmed_date', 'production_start_date', 'ready_to_ship_date']),
  items: listOf(wire['items'], readItem),
  shipments: readShipments(wire['shipments']),
  plan: readOrderPlan(wire),
  documents: listOf(wire['documents'], readFile),
}));
export type PoOrderDetail = Read<typeof readOrderDetail>;

const readStep = withIds(['task_id'], (wire) => ({
  ...membersOf(wire, textOf, ['step', 'assignee_user_id', 'due_date', 'completed_at']),
  title: textOrEmpty(wire['title']),
  ...membersOf(wire, numberOf, ['seq', 'installment_no']),
  locked: flagOf(wire['locked']),
  ...assigneeOf(wire),
  status: textOf(wire['status']) ?? 'open',
}));
export type PoChainStep = Read<typeof readStep>;

export const readChain = withIds(['po_id'], (wire) => ({
  ...membersOf(wire, textOf, ['po_number', 'order_approval', 'paused_at', 'pause_reason', 'cancelled_at']),
  status: textOrEmpty(wire['status']),
  steps: listOf(wire['steps'], readStep).toSorted((a, b) => (a.seq ?? 0) - (b.seq ?? 0)),
  approvals: readApprovals(wire['approvals']),
}));
export type PoChain = Read<typeof readChain>;
