import { useState } from 'react';

import { failureOf } from '@/core/feature/failureOf';
import { createSendKey } from '@/core/feature/sendKey';
import type { CachedRead } from '@/core/feature/useCachedRead';
import { useSend } from '@/core/feature/useSend';
import { isBffError } from '@/core/net/BffError';

import { send } from '../../data/get';
import {
  type AskAccepted,
  type AskContext,
  type AskInput,
  askRequest,
  parseAccepted,
  REFUSALS,
  refusedBudget,
} from '../wire';
import { type AskBrandOption, type AskFocus, focusRequest, parseAskOptions } from './focus';
import { type AskBudget, parseBudget } from './question';
import { ASK_API, refreshAsked, useAskOptions } from './reads';

/** Why a question was not taken. */
export type SendFailure =
  | { readonly kind: 'budget'; readonly budget: AskBudget | null }
  | { readonly kind: 'too_long' | 'unavailable' | 'offline' | 'failed' };

export function sendFailure(error: unknown): SendFailure {
  if (!isBffError(error)) return { kind: 'failed' };
  const { status, code, details } = failureOf(error);
  const is = (refusal: (typeof REFUSALS)[keyof typeof REFUSALS]) => status === refusal.status || code === refusal.code;
  if (is(REFUSALS.budget)) return { kind: 'budget', budget: parseBudget(refusedBudget(details)) };
  if (status === 422) return { kind: 'too_long' };
  if (is(REFUSALS.unavailable)) return { kind: 'unavailable' };
  return { kind: error.kind === 'http' ? 'failed' : 'offline' };
}

interface Options {
  readonly threadId: string | null;
  readonly context: AskContext | null;
  readonly focus: AskFocus;
  readonly onAccepted: (accepted: AskAccepted, text: string) => void;
}

export interface Sender {
  send(text: string): Promise<void>;
  readonly busy: boolean;
  readonly failure: SendFailure | null;
  /** On its way. */
  readonly sendingText: string | null;
  /** Not taken; sent again as it is, it counts as the same question. */
  readonly failedText: string | null;
}

interface Sending {
  readonly text: string;
  readonly failure: SendFailure | null;
}

export function useSender({ threadId, context, focus, onAccepted }: Options): Sender {
  const { busy, run } = useSend();
  const options = useAskOptions(focus.brandId !== null);
  const [keys] = useState(createSendKey);
  const [last, setLast] = useState<Sending | null>(null);

  async function ask(question: string): Promise<AskAccepted | null> {
    setLast({ text: question, failure: null });
    try {
      const request = focusRequest(focus, focus.brandId ? await loadedBrands(options) : []);
      const asked: Omit<AskInput, 'clientUuid'> = { question, threadId, context, focus: request };
      const input = { ...asked, clientUuid: keys.keyFor(asked) };
      const accepted = await send('POST', ASK_API, askRequest(input), parseAccepted);
      keys.done();
      setLast(null);
      refreshAsked(accepted.thread_id);
      return accepted;
    } catch (error) {
      setLast({ text: question, failure: sendFailure(error) });
      return null;
    }
  }
  return {
    busy,
    failure: last?.failure ?? null,
    sendingText: last && !last.failure ? last.text : null,
    failedText: last?.failure ? last.text : null,
    async send(text) {
      const question = text.trim();
      const accepted = question ? await run(() => ask(question)) : null;
      if (accepted) onAccepted(accepted, question);
    },
  };
}

/** A question about one brand waits for the brands: without them it would be asked about the whole company. */
async function loadedBrands({ data, refetch }: CachedRead<AskBrandOption[]>): Promise<readonly AskBrandOption[]> {
  if (data) return data;
  const answer = (await refetch()) as { readonly data?: unknown; readonly error?: Error | null };
  if (answer.data === undefined) throw answer.error ?? new Error('The brands could not be loaded');
  return parseAskOptions(answer.data);
}
