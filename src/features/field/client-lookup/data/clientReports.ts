import { dayOf, isRecord, type JsonRecord, listOf, numberOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';
import { pathOf, withQuery } from '@/core/net/paths';

import { dayOrOf, namesOf, visitFacts } from '../../reading/calls';

/** Baghdad days, both ends included; null for all time. */
export interface ClientPeriod {
  readonly from: string | null;
  readonly to: string | null;
}

// below "/field/clients" those who may see money keep it
export const clientSearchReadPath = (text: string): string => withQuery('/field/clients', { q: text.trim() });
export const clientReadPath = (clientId: string, { from, to }: ClientPeriod): string =>
  withQuery(pathOf('/field/clients', clientId), { from, to });
export const clientExportPath = (clientId: string, { from, to }: ClientPeriod): string =>
  withQuery(pathOf('/field/clients', clientId, 'export'), { from, to });

function parseFound(value: unknown) {
  const row = recordOf(value);
  const id = textOf(row['client_id']);
  return id
    ? {
        client_id: id,
        name: trimmedOf(row['name']),
        kind: textOf(row['kind']),
        city: trimmedOf(row['city']),
        visits: numberOf(row['visits']),
        last_visit: dayOf(row['last_visit']),
      }
    : null;
}

export function parseClientSearch(body: unknown) {
  const { rows } = recordOf(body);
  return Array.isArray(rows) ? { rows: listOf(rows, parseFound) } : null;
}

function parseVisit(value: unknown) {
  const visit = recordOf(value);
  const facts = visitFacts(visit);
  return (
    facts && {
      ...facts,
      name: namesOf(visit),
      date: dayOrOf(visit['date'], visit['start_at']),
      notes: listOf(visit['notes'], (note) => {
        const text = trimmedOf(recordOf(note)['text']);
        return text ? { text, at: textOf(recordOf(note)['at']) } : null;
      }),
    }
  );
}

function parsePerson(value: unknown) {
  const person = recordOf(value);
  const id = textOf(person['employee_id']);
  return id
    ? {
        employee_id: id,
        name: namesOf(person),
        visits: numberOf(person['visits']),
        flagged: numberOf(person['flagged']),
        last_visit: dayOf(person['last_visit']),
      }
    : null;
}

const soldOf = (row: JsonRecord) => ({ pieces: numberOf(row['pieces']), iqd: numberOf(row['iqd']) });

function parseOrders(value: unknown) {
  if (!isRecord(value)) return null;
  return {
    /** The client is known in the ordering data. */
    matched: value['matched'] === true,
    orders: numberOf(value['orders']),
    ...soldOf(value),
    last_order: dayOf(value['last_order']),
    skus: listOf(value['skus'], (row) =>
      isRecord(row)
        ? {
            sku_code: trimmedOf(row['sku_code']),
            name: trimmedOf(row['name']),
            last_order: dayOf(row['last_order']),
            ...soldOf(row),
          }
        : null,
    ),
    recent: listOf(value['recent'], (row) =>
      isRecord(row)
        ? { order_id: textOf(row['order_id']), date: dayOf(row['date']), rep: trimmedOf(row['rep']), ...soldOf(row) }
        : null,
    ),
  };
}

export function parseClientFile(body: unknown) {
  const file = recordOf(body);
  const [client, summary, ever] = [recordOf(file['client']), recordOf(file['summary']), recordOf(file['all_time'])];
  const id = textOf(client['client_id']);
  if (!id || !Array.isArray(file['visits'])) return null;
  return {
    client: {
      client_id: id,
      name: trimmedOf(client['name']),
      kind: textOf(client['kind']),
      city: trimmedOf(client['city']),
      client_code: trimmedOf(client['client_code']),
    },
    from: dayOf(file['from']),
    to: dayOf(file['to']),
    all_time: { first_visit: dayOf(ever['first_visit']), last_visit: dayOf(ever['last_visit']) },
    summary: {
      visits: numberOf(summary['visits']),
      avg_per_month: numberOf(summary['avg_per_month']),
      this_month: numberOf(summary['this_month']),
      last_visit: dayOf(summary['last_visit']),
      notes: numberOf(summary['notes']),
      flagged: numberOf(summary['flagged']),
    },
    months: listOf(file['months'], (row) => {
      const { month, visits, counted } = recordOf(row);
      const name = textOf(month);
      return name ? { month: name, visits: numberOf(visits) ?? 0, counted: numberOf(counted) ?? 0 } : null;
    }),
    visits: listOf(file['visits'], parseVisit),
    visits_truncated: file['visits_truncated'] === true,
    people: listOf(file['people'], parsePerson),
    orders: parseOrders(file['orders']),
  };
}

type Parsed<Parse extends (value: unknown) => unknown> = Readonly<NonNullable<ReturnType<Parse>>>;
export type ClientSearchAnswer = Parsed<typeof parseClientSearch>;
export type ClientFileReport = Parsed<typeof parseClientFile>;
export type ClientVisit = Parsed<typeof parseVisit>;
export type ClientOrders = Parsed<typeof parseOrders>;
