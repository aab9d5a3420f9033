import { expect, test } from 'vitest';

import { chatLink, phoneLinks } from './phoneLinks';

test.each([
  ['٠٧٧٠ ١٢٣ ٤٥٦٧', '+9647701234567', 'tel:+9647701234567'],
  ['00962 79-123-4567', '+962791234567', 'tel:+962791234567'],
  ['9647701234567', '+9647701234567', 'tel:+9647701234567'],
  ['7181234', null, 'tel:7181234'],
  ['ask Ali', null, null],
])('%s', (text, e164, call) => {
  expect(phoneLinks(text)).toEqual({ e164, call, chat: e164 && chatLink(e164) });
});

test('a text with half a character still makes a link', () => {
  expect(chatLink('+9647701234567', 'a&b 😀\uD83D')).toMatch(/\/9647701234567\?text=a%26b%20%F0%9F%98%80/);
});
