/*
 * Checks a conference request as typed, builds the body to send from it, and prepares budget
 * figures and sizes for display. The check has to come first, because building the body refuses
 * nothing: it would pass on a null amount and leave out unfinished files. Both read the amount
 * through the same function, so they cannot disagree about it.
 */
import { plain } from '@/core/format/numbers';
import { readWhole } from '@/core/format/typed';

import type { ConfBudget } from './data/confRecords';

const CONF_MAX_FILES = 10;
const CONF_TITLE_MIN = 2;
export const CONF_TITLE_MAX = 200;
export const CONF_PLACE_MAX = 200;
export const CONF_NOTE_MAX = 1000;
export const CONF_FILE_MAX_BYTES = 15 * 1024 * 1024;

interface Upload {
  readonly state: 'uploading' | 'done' | 'failed';
  /** From the server, once it has the file. */
  readonly fileId: string | null;
}

/** What the employee has filled in, as typed. */
export interface ConfForm {
  readonly brand_id: string;
  readonly title: string;
  readonly place: string;
  readonly note: string;
  readonly starts_on: string;
  readonly ends_on: string;
  readonly amount: string;
  readonly uploads: readonly Upload[];
}

/** Whole dinars, whatever separates the digits. Only Latin digits count: the field makes them of others. */
export function confAmount(text: string): number | null {
  // Text that cannot be read counts as 0 and fails like a typed 0, so 1 is the least amount that
  // passes.
  const amount = readWhole(text) ?? 0;
  return amount >= 1 ? amount : null;
}

/**
 * Tests the shape alone. The fixed width with the year first is what lets two days be compared as
 * plain text below.
 */
const isDay = (text: string | null): text is string => /^\d{4}-\d{2}-\d{2}$/.test(text ?? '');

export type ConfProblem = 'brand' | 'title' | 'starts' | 'ends' | 'amount' | 'uploading' | 'failed';

/** Why the form cannot be sent yet, from the top of the form to its end. */
export function confFormProblems({ title, starts_on: starts, ends_on: ends, uploads, ...form }: ConfForm) {
  const { length } = title.trim();
  // Every check runs, and the order of this list is the order of the answer. An end before the
  // start is blamed only if the start is a day itself, and a conference of one day passes.
  const found: readonly [ConfProblem, boolean][] = [
    ['brand', !form.brand_id],
    ['title', length < CONF_TITLE_MIN || length > CONF_TITLE_MAX],
    ['starts', !isDay(starts)],
    ['ends', !isDay(ends) || (isDay(starts) && ends < starts)],
    ['amount', confAmount(form.amount) === null],
    ['uploading', uploads.some(({ state }) => state === 'uploading')],
    ['failed', uploads.some(({ state }) => state === 'failed')],
  ];
  return found.flatMap(([problem, isThere]) => (isThere ? [problem] : []));
}

const confFileIds = (uploads: readonly Upload[]): string[] =>
  uploads.flatMap(({ state, fileId }) => (state === 'done' && fileId ? [fileId] : []));

export const confCreateBody = (form: ConfForm) => ({
  brand_id: form.brand_id,
  title: form.title.trim(),
  place: form.place.trim() || undefined,
  starts_on: form.starts_on,
  ends_on: form.ends_on,
  amount_iqd: confAmount(form.amount),
  note: form.note.trim() || undefined,
  file_ids: confFileIds(form.uploads),
});

export const confRoom = (files: readonly unknown[], max = CONF_MAX_FILES): number => Math.max(0, max - files.length);

export const confFileKind = (mime: string): 'pdf' | 'image' => (mime === 'application/pdf' ? 'pdf' : 'image');

const KB = 1024;
const MB = KB * KB;

/**
 * 100 bytes would round to 0 and are shown as 1 KB, and 1,572,864 bytes give 1.5 MB. Zero or less
 * gives no text.
 */
export function sizeText(bytes: number): string {
  if (bytes <= 0) return '';
  return bytes < MB ? `${Math.max(1, Math.round(bytes / KB))} KB` : `${(bytes / MB).toFixed(1)} MB`;
}

/** What the brand has left for conferences once this one is paid. */
export function confBudgetView(of: ConfBudget) {
  const { budget } = of;
  // The server's figure wins, even when it is 0. Otherwise a budget of 1000 with 600 spent and 500
  // for this request leaves -100, which is over budget. What is waiting is not subtracted, and
  // without a budget nothing is ever over.
  const remainingAfter = budget === null ? null : (of.remaining_after ?? budget - of.spent - of.this);
  return {
    year: of.year,
    hasBudget: budget !== null,
    budget,
    spent: of.spent,
    spentCount: of.spent_count,
    waiting: of.waiting,
    waitingCount: of.waiting_count,
    remainingAfter,
    overBudget: remainingAfter !== null && remainingAfter < 0,
  };
}

/** Dinars without their name. */
export const iqd = (amount: number): string => plain(Math.sign(amount) * Math.round(Math.abs(amount)));
