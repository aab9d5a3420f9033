import { afterEach, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';

import { currentQuestion } from './ask';
import { localFailure } from './failureOf';
import type { SendEnd } from './onlineWrite';
import { noticeOf, tellBeside } from './sendWords';

afterEach(() => currentQuestion()?.answer(null));

const failure = localFailure('error');
test.each<[string, SendEnd, string]>([
  ['no answer came', { kind: 'unsure', failure }, 'sync.left_unsure_body'],
  ['the server does not tell', { kind: 'unsure', failure, isUntold: true }, 'sync.write_untold'],
])('whoever has left the form hears what the next press does: %s', (_, end, words) => {
  const ctx = viewContext(0);
  tellBeside(ctx, end, noticeOf(ctx, end));
  expect(currentQuestion()?.body).toBe(words);
});
