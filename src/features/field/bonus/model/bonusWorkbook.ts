import { toLatinDigits } from '@/core/format/bidi';
import { formatLocalDate } from '@/core/format/dates';
import { sumOf } from '@/core/format/sumOf';
import { isoTime } from '@/core/storage/vault';
import type { XlsxColumn, XlsxRow, XlsxSheet } from '@/ui/paper/xlsx';

import { BONUS_STATUSES, type BonusRequest } from '../data/bonusRecords';
import { unitsOf } from './bonusWords';

export function bonusSums(requests: readonly BonusRequest[]) {
  return {
    requests: requests.length,
    items: sumOf(requests, ({ items }) => items.length),
    units: sumOf(requests, unitsOf),
    byStatus: BONUS_STATUSES.map((status) => ({
      status,
      count: requests.filter((request) => request.status === status).length,
    })),
  };
}

const columns = (...list: readonly (readonly [header: string, key: string, width: number])[]): XlsxColumn[] =>
  list.map(([header, key, width]) => ({ header, key, width }));

/** Throws on a date that is none: better no report than one with a hole in it. */
const utc = (instant: string | null): string => (instant === null ? '' : new Date(instant).toISOString());

const WHEN = { year: 'numeric', month: 'numeric', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const;
const capital = (word: string) => word.slice(0, 1).toUpperCase() + word.slice(1);

function summary(requests: readonly BonusRequest[], now: number): XlsxSheet {
  const sums = bonusSums(requests);
  const rows: readonly (readonly [string, number | string])[] = [
    ['Total requests', sums.requests],
    ['Total items', sums.items],
    ['Total units requested', sums.units],
    ...sums.byStatus.map(({ status, count }) => [capital(status), count] as const),
    ['Generated at', toLatinDigits(formatLocalDate(new Date(now), undefined, WHEN))],
  ];
  return {
    name: 'Summary',
    columns: columns(['Metric', 'label', 24], ['Value', 'value', 20]),
    rows: rows.map(([label, value]) => ({ label, value })),
  };
}

const requestRow = ({ items, brand, ...request }: BonusRequest): XlsxRow => ({
  id: request.id,
  created_at: utc(request.created_at),
  type: request.type,
  status: request.status,
  brand: brand?.name ?? '',
  client_name: request.client_name ?? '',
  client_phone: request.client_phone ?? '',
  items: items.length,
  units_requested: unitsOf({ items }),
  units_approved: sumOf(items, (item) => item.approved_qty),
  units_received: sumOf(items, (item) => item.received_qty),
  notes: request.notes ?? '',
  rejection_reason: request.rejection_reason ?? '',
  gps_lat: request.request_lat ?? '',
  gps_lng: request.request_lng ?? '',
  approved_at: utc(request.approved_at),
  delivered_at: utc(request.delivered_at),
  received_at: utc(request.received_at),
});

const itemRows = ({ items, ...request }: BonusRequest): XlsxRow[] =>
  items.map(({ item_id: itemId, item, ...quantities }) => ({
    request_id: request.id,
    request_status: request.status,
    client_name: request.client_name ?? '',
    brand: request.brand?.name ?? '',
    item_name: item.name ?? itemId,
    sku_code: item.sku_code ?? '',
    ...quantities,
    created_at: utc(request.created_at),
  }));

/** The workbook is in English for everybody: it goes to the office. */
export const bonusSheets = (requests: readonly BonusRequest[], now: number): XlsxSheet[] => [
  summary(requests, now),
  {
    name: 'Requests',
    columns: columns(
      ['ID', 'id', 36],
      ['Created', 'created_at', 22],
      ['Type', 'type', 14],
      ['Status', 'status', 12],
      ['Brand', 'brand', 16],
      ['Client', 'client_name', 24],
      ['Phone', 'client_phone', 16],
      ['Items', 'items', 8],
      ['Units req.', 'units_requested', 10],
      ['Units appr.', 'units_approved', 10],
      ['Units recv.', 'units_received', 10],
      ['Notes', 'notes', 30],
      ['Rejection reason', 'rejection_reason', 24],
      ['GPS lat', 'gps_lat', 12],
      ['GPS lng', 'gps_lng', 12],
      ['Approved at', 'approved_at', 22],
      ['Delivered at', 'delivered_at', 22],
      ['Received at', 'received_at', 22],
    ),
    rows: requests.map(requestRow),
  },
  {
    name: 'Items',
    columns: columns(
      ['Request ID', 'request_id', 36],
      ['Status', 'request_status', 12],
      ['Client', 'client_name', 24],
      ['Brand', 'brand', 16],
      ['Item', 'item_name', 26],
      ['SKU', 'sku_code', 14],
      ['Requested', 'requested_qty', 10],
      ['Approved', 'approved_qty', 10],
      ['Received', 'received_qty', 10],
      ['Created', 'created_at', 22],
    ),
    rows: requests.flatMap(itemRows),
  },
];

export const bonusFileName = (now: number): string => `bonus-report-${isoTime(now).slice(0, 10)}`;
