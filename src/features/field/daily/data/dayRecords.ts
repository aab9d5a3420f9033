import { isRecord, listOf, numberOf, oneOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';
import { isRealDate } from '@/core/format/days';

import { dayOrOf, MARKS, namesOf, visitFacts } from '../../reading/calls';

const sourceOf = (value: unknown) => oneOf(value, ['app', 'repzo']) ?? 'app';

/** A list of notes goes before the two texts of older answers. */
function callNotes(call: unknown): string[] {
  const { notes, app_note, repzo_note } = recordOf(call);
  if (Array.isArray(notes)) return listOf(notes, (note) => trimmedOf(recordOf(note)['text']));
  return listOf([app_note, ...(textOf(repzo_note) ?? '').split('\n')], trimmedOf);
}

function parseCall(value: unknown) {
  const call = recordOf(value);
  const facts = visitFacts(call);
  return (
    facts && {
      ...facts,
      source: sourceOf(call['source']),
      client_id: trimmedOf(call['client_id']),
      client_name: trimmedOf(call['client_name']),
      client_kind: textOf(call['client_kind']),
      day: dayOrOf(call['day'], call['start_at']),
      closed_by_system: call['closed_by_system'] === true,
      app_flags: listOf(call['app_flags'], textOf),
      my_mark: oneOf(call['my_mark'], MARKS),
      notes: callNotes(call),
      /** How many the outside service holds, when their texts did not come. */
      notes_n: numberOf(call['notes_n']) ?? 0,
      comments_n: numberOf(call['comments_n']) ?? 0,
    }
  );
}

function parsePerson(value: unknown) {
  const person = recordOf(value);
  const [id, live, sales] = [textOf(person['employee_id']), person['live'], recordOf(person['sales'])];
  const count = (name: string) => numberOf(person[name]) ?? 0;
  if (!id) return null;
  return {
    employee_id: id,
    name: namesOf(person),
    role_code: textOf(person['role_code']),
    repzo_linked: person['repzo_linked'] === true,
    visits: count('visits'),
    counted: count('counted'),
    not_counted: count('not_counted'),
    flags: count('flags'),
    app_visits: count('app_visits'),
    repzo_visits: count('repzo_visits'),
    month_done: numberOf(person['month_done']),
    month_target: count('month_target') > 0 ? count('month_target') : null,
    live: isRecord(live)
      ? {
          client_name: trimmedOf(live['client_name']),
          source: sourceOf(live['source']),
          start_at: textOf(live['start_at']),
        }
      : null,
    sales: {
      source: textOf(sales['source']),
      pieces: numberOf(sales['pieces']),
      orders: numberOf(sales['orders']),
      iqd: numberOf(sales['iqd']),
    },
  };
}

function parseAttention(value: unknown) {
  const entry = recordOf(value);
  const id = textOf(entry['id']);
  if (!id) return null;
  return {
    id,
    kind: textOf(entry['kind']) ?? 'left_open',
    employee_id: textOf(entry['employee_id']),
    name: namesOf(entry),
    day: dayOrOf(entry['day'], entry['at']),
    client_name: trimmedOf(entry['client_name']),
    client_kind: textOf(entry['client_kind']),
    reason: textOf(entry['reason']),
    note: trimmedOf(entry['note']),
    rule_code: textOf(entry['rule_code']),
    tier: textOf(entry['tier']),
    explanation: trimmedOf(entry['explanation']),
  };
}

function parseSaleLine(value: unknown) {
  if (!isRecord(value)) return null;
  const sku_code = trimmedOf(value['sku_code']);
  return {
    sku_code,
    name: trimmedOf(value['sku_name']) ?? sku_code,
    pieces: numberOf(value['pieces']),
    iqd: numberOf(value['iqd']),
  };
}

function parseBrand(value: unknown) {
  const id = textOf(recordOf(value)['id']);
  return id ? { id, name: namesOf(recordOf(value)) } : null;
}

function parseReport(body: unknown) {
  const report = recordOf(body);
  const [from, to] = [textOf(report['from']) ?? '', textOf(report['to']) ?? ''];
  if (!isRealDate(from) || !isRealDate(to)) return null;
  return {
    from,
    to,
    money: report['money'] === true,
    calls: listOf(report['calls'], parseCall),
    attention: listOf(report['attention'], parseAttention),
  };
}

export function parseTeam(body: unknown) {
  const [report, { people, brands, brand_id }] = [parseReport(body), recordOf(body)];
  if (!report || !Array.isArray(people)) return null;
  return {
    ...report,
    brand_id: textOf(brand_id),
    brands: listOf(brands, parseBrand),
    people: listOf(people, parsePerson),
  };
}

export function parsePersonDay(body: unknown) {
  const [report, person] = [parseReport(body), parsePerson(recordOf(body)['person'])];
  if (!report || !person) return null;
  // the links of a visit need its employee, whom such an answer has named once already
  const calls = report.calls.map((call) => ({ ...call, employee_id: person.employee_id }));
  return { ...report, calls, person, sales_lines: listOf(recordOf(body)['sales_lines'], parseSaleLine) };
}

type Parsed<Parse extends (value: unknown) => unknown> = Readonly<NonNullable<ReturnType<Parse>>>;
export type DayCall = Parsed<typeof parseCall>;
export type DayPerson = Parsed<typeof parsePerson>;
export type AttentionEntry = Parsed<typeof parseAttention>;
export type DaySaleLine = Parsed<typeof parseSaleLine>;
export type TeamDayBody = Parsed<typeof parseTeam>;
export type PersonDayBody = Parsed<typeof parsePersonDay>;
