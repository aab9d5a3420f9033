import { orElse } from '@/core/async/quietly';
import { type JsonRecord, numberOf, oneOf, recordOf, recordOrNull, trimmedOf } from '@/core/feature/parse';

import { idOf } from '../data/readers';
import type { FocusRequest } from './data/focus';

// How the assistant's server is taken to speak: its words, its limits, and the forms in which texts, cells and
// questions travel. All of it was agreed with the stand-in alone, so a server that differs is met by changing this file.

/** The longest question that is not refused, in characters. */
export const MAX_QUESTION = 1000;

const RUNNING = ['pending', 'running'] as const;
const ENDED = ['done', 'failed', 'refused'] as const;
export const ASK_STATUSES = [...RUNNING, ...ENDED] as const;
export type AskStatus = (typeof ASK_STATUSES)[number];

/** Whether the question is still being worked on. */
export const isRunning = (status: AskStatus): boolean => oneOf(status, RUNNING) !== null;

/** Why a question has no answer. */
export const ASK_ERRORS = ['engine_failed', 'budget_reached', 'timeout', 'out_of_scope'] as const;
export type AskError = (typeof ASK_ERRORS)[number];

/** How a figure is shown. "iqd_m" has millions already. */
export const UNITS = ['iqd', 'iqd_m', 'pct', 'days', 'count', 'pcs'] as const;
export type AskUnit = (typeof UNITS)[number];

/** "bar" lies on its side. */
export const CHART_KINDS = ['line', 'column', 'bar'] as const;

/** The blocks in the order in which they are shown, and how many of each an answer has at most. */
export const BLOCK_CAPS = {
  headline: 1,
  tiles: 1,
  compare: 2,
  ranking: 2,
  chart: 2,
  table: 2,
  note: 3,
  files: Infinity,
  sources: Infinity,
} as const;

export const CAPS = { tiles: 4, ranking: 25, labels: 96, series: 4, rows: 50, followUps: 5 } as const;

/** So long a view waits for an answer. */
export const POLL_LIMIT_MS = 90_000;

/** How long to wait before a question is looked at again; false for no more. Without a status nothing is known yet. */
export function pollDelay(status: AskStatus | null, elapsedMs: number): number | false {
  if ((status && !isRunning(status)) || elapsedMs >= POLL_LIMIT_MS) return false;
  if (elapsedMs < 10_000) return 1000;
  return elapsedMs < 30_000 ? 2000 : 3000;
}

/** A text of the server: one for both languages, or one for each. */
export type AskLabel =
  | { readonly kind: 'text'; readonly text: string }
  | { readonly kind: 'bi'; readonly en: string | null; readonly ar: string | null };

export function biLabel(english: unknown, arabic: unknown): AskLabel | null {
  const [en, ar] = [trimmedOf(english), trimmedOf(arabic)];
  return en || ar ? { kind: 'bi', en, ar } : null;
}

export function parseLabel(value: unknown): AskLabel | null {
  const text = trimmedOf(value);
  return text ? { kind: 'text', text } : biLabel(recordOf(value)['en'], recordOf(value)['ar']);
}

/** The other language stands in for one that is missing. */
export function labelIn(label: AskLabel | null, lang: string): string {
  if (!label) return '';
  if (label.kind === 'text') return label.text;
  const { ar, en } = label;
  return (lang === 'ar' ? (ar ?? en) : (en ?? ar)) ?? '';
}

export interface LabelledValue {
  readonly label: AskLabel;
  readonly value: number;
}

/** A side of a comparison, and what tiles and rankings begin with. */
export function parseSide(value: unknown): LabelledValue | null {
  const [label, figure] = [parseLabel(recordOf(value)['label']), numberOf(recordOf(value)['value'])];
  return label && figure !== null ? { label, value: figure } : null;
}

export type AskCell = number | AskLabel | null;
/** By the keys of the columns. They are the server's words, so look one up with `cellOf`. */
export type AskRow = Readonly<Record<string, AskCell>>;

/** Null for what has no cell of any column. */
export function parseRow(value: unknown, keys: readonly string[]): AskRow | null {
  const row = recordOrNull(value);
  const known = keys.filter((key) => row && Object.hasOwn(row, key));
  if (!row || known.length === 0) return null;
  return Object.fromEntries(known.map((key) => [key, numberOf(row[key]) ?? parseLabel(row[key])]));
}

export const cellOf = (row: AskRow, key: string): AskCell => (Object.hasOwn(row, key) ? (row[key] ?? null) : null);

/** An amount in dollars. */
export const usd = numberOf;

/** What a question is about. It travels as JSON in the parameters of a route, and as it is to the server. */
export type AskContext =
  | { readonly kind: 'alert'; readonly id: string }
  | { readonly kind: 'report'; readonly key: string; readonly params: Readonly<Record<string, string>> };

/** A record, or the JSON text of one. */
export const recordIn = (value: unknown): JsonRecord | null =>
  recordOrNull(typeof value === 'string' ? orElse((): unknown => JSON.parse(value), null) : value);

export function parseContext(value: unknown): AskContext | null {
  const context = recordIn(value);
  if (context?.['kind'] === 'alert') {
    const id = idOf(context['id']);
    return id ? { kind: 'alert', id } : null;
  }
  const key = trimmedOf(context?.['key']);
  if (context?.['kind'] !== 'report' || !key) return null;
  const params = Object.entries(recordOf(context['params'])).filter(
    (entry): entry is [string, string] => typeof entry[1] === 'string',
  );
  return { kind: 'report', key, params: Object.fromEntries(params) };
}

/** One question to be asked. */
export interface AskInput {
  readonly question: string;
  /** The thread that it goes on with; null begins a new one. */
  readonly threadId: string | null;
  readonly context: AskContext | null;
  readonly focus: FocusRequest | null;
}

export const askRequest = ({ question, threadId, context, focus }: AskInput) => ({
  question,
  ...(threadId && { thread_id: threadId }),
  ...(context && { context }),
  ...(focus && { focus }),
});

export interface AskAccepted {
  readonly thread_id: string;
  readonly question_id: string;
}

export function parseAccepted(body: unknown): AskAccepted | null {
  const [thread, question] = [idOf(recordOf(body)['thread_id']), idOf(recordOf(body)['question_id'])];
  return thread && question ? { thread_id: thread, question_id: question } : null;
}

/** Where a refusal for the budget tells of it. */
export const refusedBudget = (details: JsonRecord): unknown => details['budget'];

/** Refusals that have a text of their own. */
export const REFUSALS = {
  budget: { status: 402, code: 'budget_reached' },
  unavailable: { status: 503, code: 'assistant_unavailable' },
} as const;
