import { messageOf } from '@/core/report/errorText';

/**
 * A request got no answer; the server may have done what was asked. The phone's fetch fails with another error than a
 * browser's, and a slip in our own code is a TypeError too, so neither can be told by its type.
 */
export class NoAnswerError extends TypeError {
  override name = 'NoAnswerError';
  constructor(message = 'network request failed', options?: ErrorOptions) {
    super(message, options);
  }
}

/** As fetch and the platform's uploads say it. */
const LOST = /network request failed|failed to fetch|networkerror|aborted/i;

export const isNoAnswer = (error: unknown): boolean => error instanceof NoAnswerError || LOST.test(messageOf(error));
