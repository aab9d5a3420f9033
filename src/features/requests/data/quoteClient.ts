import { numberOf, isRecord, listOf, recordOf, textOf } from '@/core/feature/parse';
import { parseFieldErrors } from '@/core/feature/refusal';
import { dayParts } from '@/core/format/periods';
import { bffFetch } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';
import { withQuery } from '@/core/net/paths';
import type { InvalidField } from '@/core/sync/pull/readState';
import { useSyncStore } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import { parseRouteStep } from '../approvalRows';
import type { LeaveQuote } from './quoteRoute';

/** The server is asked so long after the last change of the days. */
export const QUOTE_DEBOUNCE_MS = 300;

export interface QuoteInput {
  /** As the server calls it. */
  readonly leaveType: string;
  readonly from: string;
  readonly to: string;
}

export type QuoteState =
  /** `unavailable`: offline, or no answer that helps. The leave can be sent all the same. */
  | { readonly status: 'idle' | 'loading' | 'unavailable' }
  | { readonly status: 'ok'; readonly quote: LeaveQuote; readonly input: QuoteInput }
  | { readonly status: 'invalid'; readonly fields: readonly InvalidField[]; readonly input: QuoteInput };

export interface QuotePorts {
  /** Answers with the status also when the server refuses; rejects without an answer. */
  get(path: string): Promise<{ readonly status: number; readonly body: unknown }>;
  isOnline(): boolean;
  /** Gives the function that stops it. */
  setTimer(ms: number, work: () => void): () => void;
}

export const realQuotePorts: QuotePorts = {
  async get(path) {
    try {
      const { status, body } = await bffFetch(path);
      return { status, body };
    } catch (error) {
      if (isBffError(error) && error.kind === 'http' && error.status > 0)
        return { status: error.status, body: { details: error.details } };
      throw error;
    }
  },
  isOnline: () => useSyncStore.getState().isOnline,
  setTimer: clock.after,
};

const quotePath = ({ leaveType, from, to }: QuoteInput): string =>
  withQuery('/leave/quote', { leave_type: leaveType, from, to });

function partOf(value: unknown): LeaveQuote['parts'][number] | null {
  const part = recordOf(value);
  const [from, to, year] = [textOf(part['from']), textOf(part['to']), numberOf(part['year'])];
  if (!from || !to || year === null) return null;
  return {
    from,
    to,
    year,
    working_days: numberOf(part['working_days']) ?? 0,
    balance_after: numberOf(part['balance_after']),
    unpaid_days: numberOf(part['unpaid_days']) ?? 0,
  };
}

/** Null for an answer that says nothing about the days or the way of the request. */
export function parseQuote(body: unknown): LeaveQuote | null {
  const quote = recordOf(body);
  const days = numberOf(quote['working_days']);
  if (!isRecord(body) || days === null || !Array.isArray(quote['route'])) return null;
  return {
    route: listOf(quote['route'], parseRouteStep),
    reasons: listOf(quote['reasons'], textOf),
    working_days: days,
    balance_after: numberOf(quote['balance_after']),
    unpaid_days: numberOf(quote['unpaid_days']) ?? 0,
    credit_days: numberOf(quote['credit_days']) ?? 0,
    signed_authorisation_required: quote['signed_authorisation_required'] === true,
    parts: listOf(quote['parts'], partOf),
  };
}

function stateOf(input: QuoteInput, { status, body }: { status: number; body: unknown }): QuoteState {
  if (status === 422) return { status: 'invalid', fields: parseFieldErrors(body), input };
  const quote = status >= 200 && status < 300 ? parseQuote(body) : null;
  return quote ? { status: 'ok', quote, input } : { status: 'unavailable' };
}

const isComplete = ({ leaveType, from, to }: QuoteInput) => Boolean(leaveType && dayParts(from) && dayParts(to));
const isSame = (a: QuoteInput, b: QuoteInput) => a.leaveType === b.leaveType && a.from === b.from && a.to === b.to;

/** Asks the server what a leave would mean: once for each choice of days that has settled. */
export function createQuoteClient({ get, isOnline, setTimer }: QuotePorts, emit: (state: QuoteState) => void) {
  /** Only the answer to the latest question counts. */
  let question = 0;
  let last: QuoteInput | null = null;
  let stopTimer: () => void = () => undefined;
  let disposed = false;

  async function ask(input: QuoteInput, own: number): Promise<void> {
    const state = await get(quotePath(input)).then(
      (answer) => stateOf(input, answer),
      (): QuoteState => ({ status: 'unavailable' }),
    );
    if (own === question) emit(state);
  }

  return {
    update(input: QuoteInput | null): void {
      if (disposed || (input && last && isSame(input, last))) return;
      last = input;
      stopTimer();
      question += 1;
      const own = question;
      if (!input || !isComplete(input)) return emit({ status: 'idle' });
      if (!isOnline()) return emit({ status: 'unavailable' });
      emit({ status: 'loading' });
      stopTimer = setTimer(QUOTE_DEBOUNCE_MS, () => void ask(input, own));
    },
    dispose(): void {
      disposed = true;
      question += 1;
      stopTimer();
    },
  };
}
