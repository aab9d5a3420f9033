import { expect, test } from 'vitest';

import { BffError } from '@/core/net/BffError';
import { NoAnswerError } from '@/core/net/NoAnswerError';
import { RefusedError } from '@/core/net/RefusedError';
import { RequestTimeoutError } from '@/core/net/RequestTimeoutError';
import { ViewOnlyError } from '@/core/session/view-as/viewAs';

import { failureOf } from './failureOf';

test.each<[Error, string, boolean]>([
  [new BffError({ kind: 'network', code: 'network' }), 'offline network 0', true],
  [new NoAnswerError(), 'offline network 0', true],
  [new RequestTimeoutError(15_000), 'error timeout 0', true],
  [new NoAnswerError('not_authenticated'), 'offline not_authenticated 0', false], // a write without a token stays here
  [new BffError({ kind: 'http', code: 'token_expired', status: 401 }), 'offline token_expired 0', false],
  [new BffError({ kind: 'http', code: 'forbidden', status: 403 }), 'forbidden forbidden 403', false],
  [new BffError({ kind: 'http', code: 'http_404', status: 404, isForeign: true }), 'error http_404 0', false],
  [new RefusedError('taken', 409), 'conflict taken 409', false],
  [new RefusedError('http_504', 504), 'error http_504 504', true],
  [new ViewOnlyError(), 'forbidden view_only 403', false],
  [new TypeError('null has no id'), 'error unexpected 0', true],
])('%s', (error, told, unanswered) => {
  const { kind, code, status, ...rest } = failureOf(error);
  expect([`${kind} ${code} ${status}`, rest.unanswered]).toEqual([told, unanswered]);
});
