import { isNoAnswer } from '@/core/net/NoAnswerError';
import { messageOf } from '@/core/report/errorText';

/** Refusals that a new token or some patience can change. */
const PASSING = new Set([401, 408, 429]);

interface ClassifiedError {
  readonly cls: 'network' | 'transient' | 'permanent';
  readonly message: string;
}

/** What became of a row that does not go to the app API: its handler's errors are told apart by their texts. */
export function classifyError(error: unknown): ClassifiedError {
  const message = messageOf(error);
  if (isNoAnswer(error)) return { cls: 'network', message };
  const status = Number(/^http_(\d{3})$/.exec(message)?.[1]);
  return { cls: status >= 400 && status < 500 && !PASSING.has(status) ? 'permanent' : 'transient', message };
}
