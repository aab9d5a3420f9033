import { flagOf, listOf, membersOf, numberOf, numberOrZero, recordOf, textOf, textOrEmpty } from '@/core/feature/parse';

import { authorityOf, brandOf, everyOf, type Read, rowsOf, withIds } from './fields';

function readSide(value: unknown) {
  const wire = recordOf(value);
  return {
    ...membersOf(wire, numberOrZero, ['total', 'consumed']),
    days_to_expiry: numberOf(wire['days_to_expiry']),
    nearest_expiry: textOf(wire['nearest_expiry']),
    ended: flagOf(wire['ended']),
  };
}

const readPermitRow = withIds(['sku_key'], (wire) => ({
  sku_name: textOf(wire['sku_name']) ?? textOf(wire['sku_key']) ?? '',
  brand_id: textOf(wire['brand_id']),
  ...brandOf(wire),
  ...membersOf(wire, numberOrZero, ['open_po_need', 'shortfall']),
  moh: readSide(wire['moh']),
  mot: readSide(wire['mot']),
}));
export type PoPermitRow = Read<typeof readPermitRow>;
export const readPermitRows = (value: unknown): PoPermitRow[] => rowsOf(value, readPermitRow);

export const readPermitDetail = (value: unknown) => ({
  items: everyOf(recordOf(value)['items'], (wire) => ({
    kind: authorityOf(wire),
    ...membersOf(wire, textOf, ['permit_number', 'permit_status', 'expiry_date']),
    days_to_expiry: numberOf(wire['days_to_expiry']),
    is_expired: flagOf(wire['is_expired']),
    ...membersOf(wire, numberOrZero, ['total', 'consumed', 'held', 'free', 'usable_free', 'frozen']),
  })),
  movements: everyOf(recordOf(value)['movements'], (wire) => ({
    kind: authorityOf(wire),
    movement: textOrEmpty(wire['movement']),
    qty: numberOrZero(wire['qty']),
    ...membersOf(wire, textOf, ['po_number', 'effective_date', 'permit_number']),
  })),
});
export type PoPermitDetail = Read<typeof readPermitDetail>;

const readDraw = withIds(['item_id'], (wire) => ({
  permit_number: textOf(wire['permit_number']),
  qty: numberOrZero(wire['qty']),
}));
const readPlanPermit = withIds(['item_id'], (wire) => ({
  kind: authorityOf(wire),
  ...membersOf(wire, textOf, ['permit_number', 'issue_date', 'expires_on', 'set_aside_reason']),
  ...membersOf(wire, numberOrZero, ['granted', 'left', 'draw']),
  set_aside: flagOf(wire['set_aside']),
  valid_on_border: wire['valid_on_border'] !== false,
}));

function readPlanSide(value: unknown) {
  const wire = recordOf(value);
  return {
    ...membersOf(wire, numberOrZero, ['need', 'short']),
    draws: listOf(wire['draws'], readDraw),
    permits: listOf(wire['permits'], readPlanPermit),
  };
}
export type PoPlanSide = Read<typeof readPlanSide>;

export const readPermitPlan = withIds(['po_id'], (wire) => ({
  ...membersOf(wire, textOf, ['po_number', 'border_date', 'mode']),
  estimated: flagOf(wire['estimated']),
  lines: everyOf(wire['lines'], (line) => ({
    po_item_id: textOrEmpty(line['po_item_id']),
    ...membersOf(line, textOf, ['sku_id', 'sku_name']),
    quantity: numberOrZero(line['quantity']),
    moh: readPlanSide(line['moh']),
    mot: readPlanSide(line['mot']),
  })),
}));
export type PoPermitPlan = Read<typeof readPermitPlan>;
