import { useEffect, useState } from 'react';

import { putRead } from '@/core/feature/cachedQuery';
import { recordOrNull } from '@/core/feature/parse';
import { queryClient } from '@/core/storage/queryCache';
import { clock } from '@/platform/clock/clock';

import { useLive } from '../../data/get';
import { foundersKeys } from '../../data/keys';
import { isRunning, POLL_LIMIT_MS, pollDelay } from '../wire';
import { type AskQuestion, parseQuestion } from './question';
import { questionApi, refreshAsked, threadApi } from './reads';

export interface QuestionPoll {
  readonly question: AskQuestion | undefined;
  /** It still runs, and is not looked at any more. */
  readonly timedOut: boolean;
  /** Why nothing is known of it yet; stays until a look succeeds. */
  readonly error: Error | null;
  /** Looks once. */
  readonly check: () => void;
}

/** After the last moment at which a look may begin. */
const RECHECK_MS = POLL_LIMIT_MS + 50;

/** Looks at a question until it has an answer, for as long as a view can wait. */
export function useQuestionPoll(id: string | null, enabled = true): QuestionPoll {
  const [watch, setWatch] = useState(() => beginning(id));
  if (watch.id !== id) setWatch(beginning(id));
  const { start, checkedAt } = watch;

  const read = useLive(foundersKeys.askQuestion(id ?? ''), id ? questionApi(id) : null, {
    parse: parseQuestion,
    enabled,
    staleTime: 0,
    pollAfter: (body) => pollDelay(parseQuestion(body)?.status ?? null, clock.now() - start),
  });
  const { data: question, error, refetch } = read;
  // a read without data forgets its error whenever it looks again, which is every second
  if (error && error !== watch.error) setWatch({ ...watch, error });
  const isOpen = id !== null && (!question || isRunning(question.status));

  useEffect(() => {
    if (question && !isRunning(question.status)) keepSettled(question);
  }, [question]);
  useEffect(() => {
    if (!isOpen) return undefined;
    const recheck = () => setWatch((now) => ({ ...now, checkedAt: clock.now() }));
    const timer = setTimeout(recheck, Math.max(0, start + RECHECK_MS - clock.now()));
    return () => clearTimeout(timer);
  }, [isOpen, start]);

  const timedOut = isOpen && checkedAt > 0 && pollDelay(question?.status ?? null, checkedAt - start) === false;
  return { question, timedOut, error: question ? null : watch.error, check: () => void refetch() };
}

const beginning = (id: string | null) => ({ id, start: clock.now(), checkedAt: 0, error: null as Error | null });

/** The thread in the cache gets the answer at once, and all that counts questions is read again. */
function keepSettled({ id, thread_id: threadId }: AskQuestion): void {
  const bodyAt = (key: readonly string[], path: string) => queryClient.getQueryData([...key, path]);
  if (threadId) {
    const [key, path] = [foundersKeys.askThread(threadId), threadApi(threadId)];
    const [thread, settled] = [recordOrNull(bodyAt(key, path)), bodyAt(foundersKeys.askQuestion(id), questionApi(id))];
    const questions = thread?.['questions'];
    if (Array.isArray(questions)) {
      const next = questions.map((each: unknown) => (parseQuestion(each)?.id === id ? settled : each));
      putRead(key, path, { ...thread, questions: next }, { copy: false });
    }
  }
  refreshAsked(threadId);
}
