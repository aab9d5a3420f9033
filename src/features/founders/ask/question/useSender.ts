import { useState } from 'react';

import { dataOf } from '@/core/feature/dataOf';
import { type Failure, failureOf } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { CachedRead } from '@/core/feature/useCachedRead';
import { useSend } from '@/core/feature/useSend';
import { useWrite } from '@/core/feature/useWrite';
import { baghdadDay } from '@/core/format/days';
import { clock } from '@/platform/clock/clock';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { readableBy } from '../../data/foundersWrite';
import { sendFailureCopy } from '../copy/messages';
import { type AskBrandOption, type AskFocus, focusRequest, parseAskOptions } from '../data/focus';
import { ASK_API, refreshAsked, useAskOptions } from '../data/reads';
import { type SendFailure, sendFailure } from '../data/sendFailure';
import { type AskAccepted, type AskContext, type AskInput, askRequest, parseAccepted } from '../wire';

/**
 * A question costs money: sent again it is asked once, and a changed one is another. The same words on another day are a
 * new question too, since the figures have moved.
 */
function asking(input: AskInput): OnlineWrite {
  const body = askRequest(input);
  return {
    method: 'POST',
    path: ASK_API,
    body,
    repeat: {
      about: `${baghdadDay(clock.now())} ${JSON.stringify(body)}`,
      key: 'client_uuid',
      says: body,
      list: async () => [],
      isOnly: true,
    },
    via: readableBy(parseAccepted),
  };
}

interface Options {
  readonly threadId: string | null;
  readonly context: AskContext | null;
  readonly focus: AskFocus;
  readonly onAccepted: (accepted: AskAccepted, text: string) => void;
}

export interface Sender {
  send(text: string): Promise<void>;
  /** Sends what was not taken, as it went out: it counts as the same question. */
  sendAgain(): Promise<void>;
  readonly busy: boolean;
  readonly failure: SendFailure | null;
  /** On its way. */
  readonly sendingText: string | null;
  /** Not taken. */
  readonly failedText: string | null;
}

interface Sending {
  readonly text: string;
  /** Null before it goes out. */
  readonly input: AskInput | null;
  readonly failure: SendFailure | null;
}

export function useSender({ threadId, context, focus, onAccepted }: Options): Sender {
  const { r, lang } = useBoardCopy();
  const { busy, run } = useSend();
  // who writes meanwhile writes the next question
  const write = useWrite({ isComposer: true, refusal: (failure) => r(sendFailureCopy(sendFailure(failure), lang)) });
  const options = useAskOptions(focus.brandId !== null);
  /** As they first went out. The same question keeps its thread too: a lost answer may have begun one that is known now. */
  const [sent] = useState(() => new Map<string, AskInput>());
  const [last, setLast] = useState<Sending | null>(null);

  async function inputOf(question: string): Promise<AskInput> {
    const request = focusRequest(focus, focus.brandId ? await loadedBrands(options) : []);
    const asked = { question, context, focus: request };
    const name = JSON.stringify(asked);
    const input = sent.get(name) ?? { ...asked, threadId };
    sent.set(name, input);
    return input;
  }
  async function ask(question: string, again: AskInput | null): Promise<AskAccepted | null> {
    let input = again;
    const failed = (failure: Failure) => setLast({ text: question, input, failure: sendFailure(failure) });
    setLast({ text: question, input, failure: null });
    try {
      input ??= await inputOf(question);
    } catch (error) {
      failed(failureOf(error));
      return null;
    }
    const end = await write.send(asking(input));
    if (end && 'failure' in end) failed(end.failure);
    const accepted = end && 'answer' in end ? dataOf(parseAccepted, end.answer) : null;
    if (!accepted) return null;
    sent.clear();
    setLast(null);
    refreshAsked(accepted.thread_id);
    return accepted;
  }
  async function deliver(text: string, again: AskInput | null = null): Promise<void> {
    const question = text.trim();
    const accepted = question ? await run(() => ask(question, again)) : null;
    if (accepted) onAccepted(accepted, question);
  }
  return {
    busy,
    failure: last?.failure ?? null,
    sendingText: last && !last.failure ? last.text : null,
    failedText: last?.failure ? last.text : null,
    send: (text) => deliver(text),
    async sendAgain() {
      if (last) await deliver(last.text, last.input);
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
