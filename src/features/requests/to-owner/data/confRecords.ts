import { flagOf, isRecord, recordOf } from '@/core/feature/parse';

import { each, num, numOrNull, readHead, text, textOrNull } from '../../data/readers';

/** Of a brand and a year, in dinars. `this` is the request in hand; without a `budget` the brand has none. */
export function parseConfBudget(value: unknown) {
  if (!isRecord(value)) return null;
  return {
    year: num(value['year']),
    spent: num(value['spent']),
    spent_count: num(value['spent_count']),
    waiting: num(value['waiting']),
    waiting_count: num(value['waiting_count']),
    this: num(value['this']),
    budget: numOrNull(value['budget']),
    remaining: numOrNull(value['remaining']),
    remaining_after: numOrNull(value['remaining_after']),
  };
}

/** A file without a place has the one in which it was sent. */
const filesOf = (value: unknown) =>
  each(value, (file, at) => ({
    file_id: text(file['file_id']),
    mime: text(file['mime']),
    size: num(file['size']),
    position: num(file['position']) || at + 1,
  }))
    .filter((file) => file.file_id)
    .toSorted((a, b) => a.position - b.position);

/** A request to pay for a conference of one brand. */
export function parseConfDetail(body: unknown) {
  const request = recordOf(body);
  return {
    ...readHead(request),
    brand_id: text(request['brand_id']),
    title: text(request['title']),
    place: textOrNull(request['place']),
    note: textOrNull(request['note']),
    starts_on: text(request['starts_on']).slice(0, 10),
    ends_on: text(request['ends_on']).slice(0, 10),
    amount_iqd: num(request['amount_iqd']),
    files: filesOf(request['files']),
    budget: parseConfBudget(request['budget']),
    can_withdraw: flagOf(request['can_withdraw']),
  };
}

export function parseConfOptions(body: unknown) {
  const options = recordOf(body);
  return {
    brands: each(options['brands'], (brand) => ({
      id: text(brand['id']),
      name: text(brand['name']),
      arabic_name: textOrNull(brand['arabic_name']),
    })).filter((brand) => brand.id),
    max_files: num(options['max_files']) || 10,
  };
}

export type ConfBudget = NonNullable<ReturnType<typeof parseConfBudget>>;
export type ConfDetail = ReturnType<typeof parseConfDetail>;
export type ConfOptions = ReturnType<typeof parseConfOptions>;
