import { expect, test } from 'vitest';

import { ar } from '../texts.ar';
import { en } from '../texts.en';
import { descriptionWithVoice, formOf } from './requestForm';

test.each([ar, en])('a request that is made again does not speak of the voice note of the first', (texts) => {
  const line = texts['design.description_in_voice_note'];
  expect(formOf({ description: descriptionWithVoice('لافتة للصيدلية', line) }).description).toBe('لافتة للصيدلية');
});
