/*
 * Turns untyped incentive bodies into records in which every listed field is present, so the pages
 * and the model need not check shapes themselves. Each parser narrows the body with recordOf and
 * then reads it field by field through the shared readers, which put a default in place of a value
 * they cannot read. The detail parser is also the inner step of the paper parser, so a printed
 * request and an opened one have the same shape. The exported types are inferred from the parsers,
 * and the incentive model takes its lines and quarters from them.
 */
import { flagOf, type JsonRecord, oneOf, recordOf } from '@/core/feature/parse';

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

/** One member of the team, and the share by the rule. */
const readLine = (line: JsonRecord) => ({
  employee_id: text(line['employee_id']),
  name: text(line['name']),
  code: text(line['code']),
  role_code: text(line['role_code']),
  title: text(line['title']),
  weight: num(line['weight']),
  started_on: textOrNull(line['started_on']),
  days_worked: num(line['days_worked']),
  days_in_quarter: num(line['days_in_quarter']),
  points: num(line['points']),
  salary: numOrNull(line['salary']),
  rule_amount: num(line['rule_amount']),
  amount: num(line['amount']),
});

/** A request for the incentive of a brand's team for one quarter. */
export function parseIncDetail(body: unknown) {
  const request = recordOf(body);
  // The head is spread first, so a field listed below would replace one of the same name that
  // comes with it.
  return {
    ...readHead(request),
    year: num(request['year']),
    quarter: num(request['quarter']),
    target: num(request['target']),
    achieved_value: num(request['achieved_value']),
    sales: num(request['sales']),
    achievement_pct: num(request['achievement_pct']),
    pct: num(request['pct']),
    total: num(request['total']),
    note: textOrNull(request['note']),
    basis: textOrNull(request['basis']),
    lines: each(request['lines'], readLine),
    previous: objectOrNull(request['previous'], (previous) => ({
      id: text(previous['id']),
      year: num(previous['year']),
      quarter: num(previous['quarter']),
      pct: num(previous['pct']),
      total: num(previous['total']),
      achievement_pct: num(previous['achievement_pct']),
      decided_at: textOrNull(previous['decided_at']),
      lines: each(previous['lines'], (line) => ({
        employee_id: text(line['employee_id']),
        name: text(line['name']),
        title: text(line['title']),
        amount: num(line['amount']),
      })),
    })),
    can_withdraw: flagOf(request['can_withdraw']),
  };
}

/**
 * A quarter's `finished` flag matters beyond display: defaultYear prefers years that have a
 * finished quarter. A missing `ends_on` becomes an empty text, not null.
 */
export function parseIncOptions(body: unknown) {
  const options = recordOf(body);
  return {
    brands: each(options['brands'], (brand) => ({ id: text(brand['id']), name: text(brand['name']) })),
    quarters: each(options['quarters'], (quarter) => ({
      year: num(quarter['year']),
      quarter: num(quarter['quarter']),
      ends_on: text(quarter['ends_on']),
      finished: flagOf(quarter['finished']),
    })),
  };
}

/**
 * The literal types reach IncCheck through oneOf. A basis that is not listed here reads as null,
 * as 'sales' does in the tests, so a new one must be added before callers can see it.
 */
const BASES = ['scorecard', 'action_list'] as const;

/** Whether a brand's quarter may get an incentive. */
export function parseIncCheck(body: unknown) {
  const check = recordOf(body);
  // An `existing` without a usable id is still an object at this point. The last field of the
  // result turns it into null, so callers may take a non-null `existing` as a request that can be
  // opened by its id.
  const existing = objectOrNull(check['existing'], ({ id, status }) => ({ id: text(id), status: statusOf(status) }));
  return {
    finished: flagOf(check['finished']),
    achieved: flagOf(check['achieved']),
    basis: oneOf(check['basis'], BASES),
    pct: num(check['pct']),
    target: num(check['target']),
    achieved_value: num(check['achieved_value']),
    sales: num(check['sales']),
    team_size: num(check['team_size']),
    last: objectOrNull(check['last'], ({ year, quarter, total }) => ({
      year: num(year),
      quarter: num(quarter),
      total: num(total),
    })),
    existing: existing?.id ? existing : null,
  };
}

/** What is behind one member's share. */
export function parseIncPerson(body: unknown) {
  // Plain numbers fall back to 0, but salary, visits, kpi and sales keep null, so an unknown
  // figure stays distinct from a real 0: '12 IQD' gives 0 for `points` and null for `salary`.
  const person = recordOf(body);
  return {
    name: text(person['name']),
    code: text(person['code']),
    title: text(person['title']),
    started_on: textOrNull(person['started_on']),
    sales_basis: textOrNull(person['sales_basis']),
    days_worked: num(person['days_worked']),
    days_in_quarter: num(person['days_in_quarter']),
    weight: num(person['weight']),
    points: num(person['points']),
    amount: num(person['amount']),
    rule_amount: num(person['rule_amount']),
    salary: numOrNull(person['salary']),
    visits: numOrNull(person['visits']),
    kpi: numOrNull(person['kpi']),
    sales: numOrNull(person['sales']),
  };
}

export function parseIncPaper(body: unknown) {
  // The head of the paper and the request inside it are read from the same body. A paper without a
  // request still gets a request record with default values, never null.
  const paper = recordOf(body);
  return {
    ...readPaper(paper),
    request: parseIncDetail(paper['request']),
    requester_signature: textOrNull(paper['requester_signature']),
  };
}

/**
 * Inferred from the parser, so a field added, renamed or made nullable there changes this type and
 * what the compiler asks of its users.
 */
export type IncDetail = ReturnType<typeof parseIncDetail>;
export type IncLine = IncDetail['lines'][number];
export type IncOptions = ReturnType<typeof parseIncOptions>;
export type IncQuarter = IncOptions['quarters'][number];
export type IncCheck = ReturnType<typeof parseIncCheck>;
export type IncPerson = ReturnType<typeof parseIncPerson>;
export type IncPaper = ReturnType<typeof parseIncPaper>;
