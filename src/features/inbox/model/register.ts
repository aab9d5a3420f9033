import { isRecord, listOf, numberOf, recordOf, textOf, trimmedOf, wordsOf } from '@/core/feature/parse';
import { toLatinDigits } from '@/core/format/bidi';
import { type BilingualName, pick } from '@/core/format/names';
import type { TextKey } from '@/core/lang/i18n';
import { bffFetch } from '@/core/net/bff';

import { approvalPath } from '../links';

// The register of outgoing documents, where an approval may have a number.

export interface RegisterEntry {
  readonly id: string;
  readonly document_no: string;
  /** 0 when unknown. */
  readonly year: number;
  readonly in_series: boolean;
  readonly subject: string;
  readonly details: string | null;
  readonly doc_date: string | null;
  readonly source: string;
  /** What the document is about. */
  readonly request_kind: string | null;
  readonly request_id: string | null;
  readonly step_id: string | null;
  readonly employee: BilingualName | null;
  readonly employee_code: string | null;
}

function entryOf(value: unknown): RegisterEntry | null {
  const raw = recordOf(value);
  const { id, document_no: no, employee } = raw;
  if (typeof id !== 'string' || typeof no !== 'string') return null;
  return {
    id,
    document_no: no,
    year: numberOf(raw['year']) ?? 0,
    in_series: raw['in_series'] !== false,
    subject: textOf(raw['subject']) ?? '',
    details: textOf(raw['details']),
    doc_date: textOf(raw['doc_date']),
    source: textOf(raw['source']) ?? 'manual',
    request_kind: textOf(raw['request_kind']),
    request_id: textOf(raw['request_id']),
    step_id: textOf(raw['step_id']),
    employee: isRecord(employee) ? wordsOf(employee) : null,
    employee_code: textOf(raw['employee_code']),
  };
}

export const parseEntries = (body: unknown): readonly RegisterEntry[] => listOf(recordOf(body)['entries'], entryOf);
export const parseNext = (body: unknown): string | null => trimmedOf(recordOf(body)['document_no']);

/** The most that the server gives at once. */
export const MOST = 500;

export function registerPath(search: string, year: number | null, limit = 100): string {
  const q = toLatinDigits(search).trim();
  const query = new URLSearchParams({
    ...(q ? { q } : {}),
    ...(year ? { year: String(year) } : {}),
    limit: String(Math.min(Math.max(limit, 1), MOST)),
  });
  return `/register?${query.toString()}`;
}

/** The number that the server proposes for the next document; null when there is none to be had. */
export async function fetchNextDocumentNo(): Promise<string | null> {
  try {
    return parseNext((await bffFetch('/register/next')).body);
  } catch {
    return null;
  }
}

const FIRST_YEAR = 2023;

/** This year, those before it, and null for all of them. */
export function yearChips(now: Date): readonly (number | null)[] {
  const year = now.getFullYear();
  const before = Math.max(0, year - FIRST_YEAR);
  return [...Array.from({ length: before + 1 }, (_, ago) => year - ago), null];
}

/** Whom the document is about. */
export const entryName = ({ employee, employee_code: code }: RegisterEntry, lang: string): string | null =>
  pick(employee, lang === 'en' ? 'en' : 'ar') || code;

const REQUEST_TYPES: ReadonlyMap<string, string> = new Map([
  ['leave', 'leave'],
  ['claim', 'reimbursement'],
  ['hr_request', 'hr_request'],
]);

/** Whether approvals of this type of request have a number. */
export const isRegistered = (type: string): boolean => [...REQUEST_TYPES.values()].includes(type);

/** The request behind the document. */
export function entryRoute({ request_kind: kind, request_id: id }: RegisterEntry): string | null {
  const type = REQUEST_TYPES.get(kind ?? '');
  return type && id ? approvalPath(`${type}:${id}`) : null;
}

const SOURCES = ['approval', 'manual', 'import', 'letter'] as const;
/** How the document got into the register. */
export const sourceTagKey = (source: string): TextKey | null =>
  SOURCES.flatMap((known) => (known === source ? (`register.src_${known}` as const) : []))[0] ?? null;
