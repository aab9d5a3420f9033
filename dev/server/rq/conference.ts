/*
 * Takes requests for conferences and shows the owner what each would leave of the brand's budget
 * for the year. Filing checks the fields and files and then opens the files to the owner; reading
 * a request computes the budget afresh from all requests in the state. Approval adds no facts, so
 * the status alone moves an amount from waiting to spent.
 */
import type { Json, State } from '../area';
import { filesOf, shareFile } from '../core/files';
import { type FieldError, refuseFields } from '../http/refuse';
import { type Person, isOwner } from '../people';
import { type Asked, type Kind, everyAsked } from './family';

const MAX_FILES = 10;
const BUDGETS: Readonly<Record<string, number>> = { 'b-cardeva': 40_000_000, 'b-gastera': 15_000_000 };

const amountOf = ({ facts }: Asked) => Number(facts['amount_iqd']);
const yearOf = (facts: Json) => String(facts['starts_on']).slice(0, 4);

/**
 * Sums up the other conferences of the same brand that start in the same year. The request itself
 * is left out, or its amount would be counted twice once it is approved.
 */
function budgetOf(state: State, asked: Asked): Json {
  const brand = asked.facts['brand_id'];
  const same = everyAsked(state).filter(
    (each) =>
      each.id !== asked.id &&
      each.kind === asked.kind &&
      each.facts['brand_id'] === brand &&
      yearOf(each.facts) === yearOf(asked.facts),
  );
  const sumOf = (status: string) => {
    const found = same.filter((each) => each.status === status);
    return { sum: found.reduce((sum, each) => sum + amountOf(each), 0), count: found.length };
  };
  const [spent, waiting] = [sumOf('approved'), sumOf('pending')];
  // A brand without a budget gives null, and the remaining sums are then null too. With 40000000,
  // of which 12000000 is spent, a request for 5000000 leaves 28000000 before and 23000000 after
  // it. Waiting requests are shown but not taken off.
  const budget = BUDGETS[String(brand)] ?? null;
  return {
    year: Number(yearOf(asked.facts)),
    budget,
    spent: spent.sum,
    spent_count: spent.count,
    waiting: waiting.sum,
    waiting_count: waiting.count,
    this: amountOf(asked),
    remaining: budget && budget - spent.sum,
    remaining_after: budget && budget - spent.sum - amountOf(asked),
  };
}

const isDay = (value: unknown) => typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value);

function file(state: State, caller: Person, body: Json): Json {
  const { title, starts_on: starts, ends_on: ends, amount_iqd: amount } = body;
  const brand = caller.brands.find(({ id }) => id === body['brand_id']);
  const ids = Array.isArray(body['file_ids']) ? body['file_ids'].map(String) : [];
  const files = ids.map((id) => filesOf(state).get(id));
  const faults: FieldError[] = [];
  if (typeof title !== 'string' || title.length < 2) faults.push({ field: 'title', code: 'required' });
  // Days in this form sort as text, so comparing the strings is enough; a conference of one day,
  // with equal dates, is fine.
  if (!isDay(starts) || !isDay(ends) || String(ends) < String(starts)) faults.push({ field: 'ends', code: 'invalid' });
  if (!Number.isInteger(amount) || Number(amount) < 1) faults.push({ field: 'amount', code: 'invalid' });
  // An unknown id, an unfinished upload and a file of somebody else all get the same code.
  if (files.length > MAX_FILES || files.some((each) => !each?.complete || each.owner !== caller.id))
    faults.push({ field: 'files', code: 'not_found' });
  // A missing brand is reported together with the other faults, ahead of them.
  if (!brand) return refuseFields([{ field: 'brand', code: 'not_found' }, ...faults]);
  if (faults.length > 0) refuseFields(faults);
  // Comes after every check, so a refused request opens no file to the owner.
  for (const id of ids) shareFile(state, id, isOwner);
  return {
    brand_id: brand.id,
    brand: brand.name.en,
    title,
    place: body['place'] ?? null,
    starts_on: starts,
    ends_on: ends,
    amount_iqd: amount,
    files: files.map((each, at) => ({ file_id: each?.id, mime: each?.mime, size: each?.size, position: at + 1 })),
  };
}

/** Conferences that the office pays for. */
export const conference: Kind = {
  path: 'conf',
  kind: 'conference',
  push: { kind: 'conf', ref: 'rq_conf', ar: 'مؤتمر', en: 'Conference for' },
  options: (_, caller) => ({
    brands: caller.brands.map(({ id, name }) => ({ id, name: name.en, arabic_name: name.ar })),
    max_files: MAX_FILES,
  }),
  file,
  row: (facts) => ({ item: facts['title'], total: facts['amount_iqd'] }),
  lookUp: (state, asked) => ({ budget: budgetOf(state, asked) }),
  approve: () => ({}),
};
