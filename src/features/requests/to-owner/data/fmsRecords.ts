/*
 * Turns server answers about free samples into typed records: a request, the options for a new
 * one, and the paper. Small readers for a batch and a line are shared, so the lines of the
 * previous request are read just like the current ones. The exported types follow from what the
 * parsers return.
 */
import { flagOf, type JsonRecord, recordOf } from '@/core/feature/parse';

import {
  each,
  num,
  numOrNull,
  objectOrNull,
  readHead,
  readPaper,
  statusOf,
  text,
  textOrNull,
} from '../../data/readers';

const readBatch = (batch: JsonRecord) => ({
  store_no: num(batch['store_no']),
  batch_no: text(batch['batch_no']),
  exp_date: textOrNull(batch['exp_date']),
  qty: num(batch['qty']),
});

/**
 * Only an explicit false makes a batch unsellable: a missing or null value counts as sellable.
 */
const readStock = (batch: JsonRecord) => ({
  ...readBatch(batch),
  sellable: batch['sellable'] !== false,
  location: textOrNull(batch['location']),
});

const readLine = (line: JsonRecord) => ({
  item_no: text(line['item_no']),
  name: text(line['name']),
  asked: num(line['asked']),
  approved: numOrNull(line['approved']),
});

/** A request for free medical samples of one brand and month. */
export function parseFmsDetail(body: unknown) {
  // In each line, `batches` and `stock` are null when the answer holds no list and empty when it
  // holds an empty one, so "not told" and "none" stay apart.
  const request = recordOf(body);
  return {
    ...readHead(request),
    brand_id: text(request['brand_id']),
    month: text(request['month']),
    note: textOrNull(request['note']),
    lines: each(request['lines'], (line) => ({
      ...readLine(line),
      batches: Array.isArray(line['batches']) ? each(line['batches'], readBatch) : null,
      last_month: numOrNull(line['last_month']),
      stock: Array.isArray(line['stock']) ? each(line['stock'], readStock) : null,
    })),
    previous: objectOrNull(request['previous'], (previous) => ({
      month: text(previous['month']),
      status: statusOf(previous['status']),
      total: num(previous['total']),
      lines: each(previous['lines'], readLine),
    })),
    can_withdraw: flagOf(request['can_withdraw']),
  };
}

/** What may be asked for: the months, and the brands with their sample items. */
export function parseFmsOptions(body: unknown) {
  const options = recordOf(body);
  // Anything but a list counts as no months, and months whose text comes out empty are dropped.
  const months = Array.isArray(options['months']) ? options['months'] : [];
  return {
    months: months.map(text).filter(Boolean),
    brands: each(options['brands'], (brand) => ({
      id: text(brand['id']),
      name: text(brand['name']),
      items: each(brand['items'], (item) => ({
        item_no: text(item['item_no']),
        name: text(item['name']),
        stock: num(item['stock']),
      })),
    })),
  };
}

export function parseFmsPaper(body: unknown) {
  const paper = recordOf(body);
  return { ...readPaper(paper), request: parseFmsDetail(paper['request']) };
}

export type FmsDetail = ReturnType<typeof parseFmsDetail>;
export type FmsLine = FmsDetail['lines'][number];
/**
 * Taken from the reader and not from `FmsLine`, where `stock` can be null and could not be indexed
 * directly.
 */
export type StockBatch = ReturnType<typeof readStock>;
export type FmsOptions = ReturnType<typeof parseFmsOptions>;
export type FmsItem = FmsOptions['brands'][number]['items'][number];
export type FmsPaper = ReturnType<typeof parseFmsPaper>;
