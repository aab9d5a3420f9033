import { expect, test } from 'vitest';

import { NoAnswerError } from '@/core/net/NoAnswerError';
import { RequestTimeoutError } from '@/core/net/RequestTimeoutError';

import { classifyError } from './classifyError';

test.each([
  ['network', [new NoAnswerError('not_authenticated'), new Error('Network Request FAILED'), 'AbortError: Aborted']],
  [
    'transient',
    ['http_401', 'http_408', 'http_429', 'http_503', 'http_4040', 'timeout'].map((text) => new Error(text)),
  ],
  ['transient', [new RequestTimeoutError(15_000), new TypeError("Cannot read property 'id' of null"), null]],
  ['permanent', [new Error('http_400'), new Error('http_404')]],
])('%s', (cls, errors) => {
  expect(errors.map((error) => classifyError(error).cls)).toEqual(errors.map(() => cls));
});
