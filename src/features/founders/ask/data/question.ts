import { type JsonRecord, listOf, oneOf, recordOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { count, idOf, iso } from '../../data/readers';
import {
  ASK_ERRORS,
  ASK_STATUSES,
  type AskError,
  type AskLabel,
  type AskStatus,
  biLabel,
  CAPS,
  parseLabel,
  usd,
} from '../wire';
import { type AnswerBlock, parseBlocks } from './answer';

export interface Asker {
  readonly name: string;
  readonly name_ar: string | null;
  readonly initials: string | null;
}

export interface AskQuestion {
  readonly id: string;
  readonly thread_id: string | null;
  readonly status: AskStatus;
  /** The sources that are being read for it. */
  readonly progress: readonly string[];
  /** What is being done for it. */
  readonly step: AskLabel | null;
  readonly follow_ups: readonly AskLabel[];
  readonly question: string;
  readonly lang: 'ar' | 'en' | null;
  readonly asked_by: Asker | null;
  readonly created_at: string | null;
  readonly blocks: readonly AnswerBlock[] | null;
  readonly error: AskError | null;
}

/** What questions may cost in the current month. */
export interface AskBudget {
  readonly spent_usd: number | null;
  readonly cap_usd: number | null;
  readonly questions: number | null;
  readonly resets_at: string | null;
  /** No more can be asked. */
  readonly blocked: boolean;
}

export interface AskThread {
  readonly thread_id: string;
  readonly title: string | null;
  readonly context_label: AskLabel | null;
  readonly questions: readonly AskQuestion[];
}

export interface RecentThread {
  readonly thread_id: string;
  readonly title: string;
  readonly asked_by: Asker | null;
  readonly last_at: string | null;
  readonly files_count: number;
}

export interface AskStart {
  readonly suggested: readonly AskLabel[];
  readonly recent: readonly RecentThread[];
  readonly budget: AskBudget | null;
}

export interface AskLogRow {
  readonly question_id: string;
  readonly thread_id: string | null;
  readonly question: string;
  readonly asked_by: Asker | null;
  readonly at: string | null;
  readonly sources_count: number | null;
  readonly cost_usd: number | null;
  readonly status: AskStatus | null;
}

export interface AskLog {
  readonly rows: readonly AskLogRow[];
  readonly month: Pick<AskBudget, 'spent_usd' | 'cap_usd' | 'questions'> | null;
}

/** By the first of these names that the server sent: one that is there and unreadable is not replaced. */
const idIn = (body: JsonRecord, first: string, second: string): string | null => idOf(body[first] ?? body[second]);

function parseAsker(value: unknown): Asker | null {
  const person = typeof value === 'string' ? { name: value } : recordOrNull(value);
  const [name, ar, initials] = ['name', 'name_ar', 'initials'].map((key) => trimmedOf((person as JsonRecord)?.[key]));
  return name ? { name, name_ar: ar ?? null, initials: initials ?? null } : null;
}

const FALLBACK = { failed: 'engine_failed', refused: 'budget_reached' } as const;

function errorOf(status: AskStatus, error: unknown): AskError | null {
  if (status !== 'failed' && status !== 'refused') return null;
  return oneOf(trimmedOf(recordOf(error)['code'] ?? error), ASK_ERRORS) ?? FALLBACK[status];
}

export function parseQuestion(body: unknown): AskQuestion | null {
  const asked = recordOrNull(body);
  if (!asked) return null;
  const [id, status, question] = [
    idIn(asked, 'id', 'question_id'),
    oneOf(asked['status'], ASK_STATUSES),
    trimmedOf(asked['question']),
  ];
  if (!id || !status || !question) return null;
  const progress = recordOrNull(asked['progress']);
  return {
    id,
    thread_id: idOf(asked['thread_id']),
    status,
    progress: listOf(progress?.['sources'], trimmedOf),
    step: biLabel(progress?.['step_en'], progress?.['step_ar']),
    follow_ups: listOf(asked['follow_ups'] ?? asked['followups'], parseLabel).slice(0, CAPS.followUps),
    question,
    lang: oneOf(asked['lang'], ['ar', 'en']),
    asked_by: parseAsker(asked['asked_by']),
    created_at: iso(asked['created_at']),
    blocks: parseBlocks(asked['blocks']),
    error: errorOf(status, asked['error']),
  };
}

const spendingOf = (month: JsonRecord) => ({
  spent_usd: usd(month['spent_usd']),
  cap_usd: usd(month['cap_usd']),
  questions: count(month['questions']),
});

export function parseBudget(value: unknown): AskBudget | null {
  const budget = recordOrNull(value);
  if (!budget) return null;
  const [spending, blocked] = [spendingOf(budget), budget['blocked'] === true];
  if (spending.spent_usd === null && spending.cap_usd === null && !blocked) return null;
  return { ...spending, resets_at: iso(budget['resets_at']), blocked };
}

export function parseThread(body: unknown): AskThread | null {
  const thread = recordOrNull(body);
  const id = thread && idIn(thread, 'thread_id', 'id');
  if (!id || !Array.isArray(thread['questions'])) return null;
  return {
    thread_id: id,
    title: trimmedOf(thread['title']),
    context_label: parseLabel(thread['context_label']),
    questions: listOf(thread['questions'], parseQuestion),
  };
}

function parseRecent(entry: JsonRecord): RecentThread | null {
  const [id, title] = [idOf(entry['thread_id']), trimmedOf(entry['title'])];
  if (!id || !title) return null;
  return {
    thread_id: id,
    title,
    asked_by: parseAsker(entry['asked_by']),
    last_at: iso(entry['last_at']),
    files_count: count(entry['files_count']) ?? 0,
  };
}

export function parseAskStart(body: unknown): AskStart | null {
  const [suggested, recent] = [recordOf(body)['suggested'], recordOf(body)['recent']];
  if (!Array.isArray(suggested) && !Array.isArray(recent)) return null;
  return {
    suggested: listOf(suggested, parseLabel),
    recent: recordsOf(recent, parseRecent),
    budget: parseBudget(recordOf(body)['budget']),
  };
}

function parseLogRow(row: JsonRecord): AskLogRow | null {
  const [id, question] = [idIn(row, 'question_id', 'id'), trimmedOf(row['question'])];
  if (!id || !question) return null;
  return {
    question_id: id,
    thread_id: idOf(row['thread_id']),
    question,
    asked_by: parseAsker(row['asked_by']),
    at: iso(row['at']),
    sources_count: count(row['sources_count']),
    cost_usd: usd(row['cost_usd']),
    status: oneOf(row['status'], ASK_STATUSES),
  };
}

export function parseAskLog(body: unknown): AskLog | null {
  const [log, month] = [recordOf(body)['rows'], recordOrNull(recordOf(body)['month'])];
  return Array.isArray(log) ? { rows: recordsOf(log, parseLogRow), month: month && spendingOf(month) } : null;
}
