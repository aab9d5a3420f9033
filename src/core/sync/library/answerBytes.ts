import type { BffResponse } from '@/core/net/bffClient';

/** As announced, else about as many as its text has letters: a phone hides the length of a packed answer. */
export const answerBytes = ({ headers, body }: Pick<BffResponse, 'headers' | 'body'>): number =>
  Number(headers['content-length']) || JSON.stringify(body ?? '').length;
