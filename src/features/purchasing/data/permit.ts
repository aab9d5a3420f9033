import { listOf, recordOf, textOf } from '@/core/feature/parse';

import {
  authorityOf,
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

function readSide(value: unknown) {
  const wire = recordOf(value);
  return {
    ...numbersOrZero(wire, 'total', 'consumed'),
    ...numbers(wire, 'days_to_expiry'),
    ...texts(wire, 'nearest_expiry'),
    ...flags(wire, 'ended'),
  };
}

const readPermitRow = withIds(['sku_key'], (wire) => ({
  sku_name: textOf(wire['sku_name']) ?? textOf(wire['sku_key']) ?? '',
  ...texts(wire, 'brand_id'),
  ...brandOf(wire),
  ...numbersOrZero(wire, 'open_po_need', 'shortfall'),
  moh: readSide(wire['moh']),
  mot: readSide(wire['mot']),
}));
export type PoPermitRow = Read<typeof readPermitRow>;
export const readPermitRows = (value: unknown): PoPermitRow[] => rowsOf(value, readPermitRow);

export const readPermitDetail = (value: unknown) => ({
  items: everyOf(recordOf(value)['items'], (wire) => ({
    kind: authorityOf(wire),
    ...texts(wire, 'permit_number', 'permit_status', 'expiry_date'),
    ...numbers(wire, 'days_to_expiry'),
    ...flags(wire, 'is_expired'),
    ...numbersOrZero(wire, 'total', 'consumed', 'held', 'free', 'usable_free', 'frozen'),
  })),
  movements: everyOf(recordOf(value)['movements'], (wire) => ({
    kind: authorityOf(wire),
    ...textsOrEmpty(wire, 'movement'),
    ...numbersOrZero(wire, 'qty'),
    ...texts(wire, 'po_number', 'effective_date', 'permit_number'),
  })),
});
export type PoPermitDetail = Read<typeof readPermitDetail>;

const readDraw = withIds(['item_id'], (wire) => ({ ...texts(wire, 'permit_number'), ...numbersOrZero(wire, 'qty') }));
const readPlanPermit = withIds(['item_id'], (wire) => ({
  kind: authorityOf(wire),
  ...texts(wire, 'permit_number', 'issue_date', 'expires_on', 'set_aside_reason'),
  ...numbersOrZero(wire, 'granted', 'left', 'draw'),
  ...flags(wire, 'set_aside'),
  valid_on_border: wire['valid_on_border'] !== false,
}));

function readPlanSide(value: unknown) {
  const wire = recordOf(value);
  return {
    ...numbersOrZero(wire, 'need', 'short'),
    draws: listOf(wire['draws'], readDraw),
    permits: listOf(wire['permits'], readPlanPermit),
  };
}
export type PoPlanSide = Read<typeof readPlanSide>;

export const readPermitPlan = withIds(['po_id'], (wire) => ({
  ...texts(wire, 'po_number', 'border_date', 'mode'),
  ...flags(wire, 'estimated'),
  lines: everyOf(wire['lines'], (line) => ({
    ...textsOrEmpty(line, 'po_item_id'),
    ...texts(line, 'sku_id', 'sku_name'),
    ...numbersOrZero(line, 'quantity'),
    moh: readPlanSide(line['moh']),
    mot: readPlanSide(line['mot']),
  })),
}));
export type PoPermitPlan = Read<typeof readPermitPlan>;
