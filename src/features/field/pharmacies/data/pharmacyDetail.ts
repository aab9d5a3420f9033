import { z } from 'zod';

import { flag, id, number, record, text, words } from '@/core/feature/members';
import { isRecord, listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import { lenient, lenientList, MoneySchema, parserOf, readBy } from '@/core/feature/schema';
import type { BilingualName } from '@/core/format/names';
import { pathOf, withQuery } from '@/core/net/paths';

import { parsePeople } from '../../reading/tiers';
import { parseVisitRow } from '../../reading/visitList';
import { order, pharmacyFields, type PharmacyRow } from './pharmacyRecords';

/** A brand is a name, or a record that has one. */
const brandOf = (value: unknown): BilingualName | null => wordsOf(value) ?? wordsOf(recordOf(value)['name']);
export const brandList = readBy((value) => listOf(value, brandOf));

function visitOf(value: unknown) {
  const [visit, rep] = [parseVisitRow(value), recordOf(recordOf(value)['rep'])];
  return visit && { ...visit, rep: { id: textOf(rep['employee_id']), first_name: wordsOf(rep['first_name']) } };
}

/** One pharmacy, with what it ordered and from whom. */
const PharmacyDetailSchema = z.object({
  ...pharmacyFields,
  quiet: flag,
  /** Pieces of the company's brands since the new year. */
  share_ytd: record({
    total_pieces: number,
    team_pieces: number,
    direct_pieces: number,
    colleague_pieces: number,
  }),
  /** In six months. It is missing for those who may not see money. */
  net: lenient(MoneySchema),
  orders_by_month: lenientList(z.object({ month: id, pieces: z.number() })),
  /** Those that the pharmacy buys elsewhere. */
  brands: readBy((value) =>
    listOf(value, (entry) => (recordOf(entry)['elsewhere'] === true ? brandOf(recordOf(entry)['brand']) : null)),
  ),
  gap_brands: brandList,
  visits: readBy((value) => listOf(value, visitOf)),
  last_direct_order: order,
  last_rep_order: order,
  direct_by_sku: lenientList(
    z.object({
      sku_code: id,
      name: words,
      pieces: number,
      dates: readBy((value) => listOf(value, textOf)),
      last_at: text,
    }),
  ),
  reps: lenientList(
    z.object({ employee_id: id, name: words, supervisor_id: text, team_leader_id: text, pieces_6m: number }),
  ),
  people: readBy(parsePeople),
  direct_pieces_6m: number,
});
export type PharmacyDetail = z.output<typeof PharmacyDetailSchema>;

const parse = parserOf(PharmacyDetailSchema);
/** Without a name there is nothing to show: it is no pharmacy. */
export const parsePharmacyDetail = (body: unknown): PharmacyDetail | null =>
  isRecord(body) && wordsOf(body['name']) ? parse(body) : null;

export const pharmacyDetailPath = (pharmacyId: string, employeeId: string | null): string =>
  withQuery(pathOf('/field/pharmacies', pharmacyId), { employee_id: employeeId });

/** The same as a list has it: a row for each representative. */
export function rowsOfDetail(pharmacyId: string, detail: PharmacyDetail): PharmacyRow[] {
  const row = {
    ...detail,
    pharmacy_id: pharmacyId,
    rep_name: null,
    never_ordered: false,
    in_repzo_list: null,
    direct_pieces_ytd: null,
    team_leader_id: null,
    supervisor_id: null,
  };
  const reps = detail.reps.map(({ employee_id, name: rep_name }) => ({ ...row, employee_id, rep_name }));
  return reps.length > 0 ? reps : [row];
}
