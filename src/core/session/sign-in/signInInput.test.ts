/*
 * Fixes what the sign-in fields accept: digits of several scripts, passwords typed or pasted, and
 * whole messages carrying both.
 */
import { expect, test } from 'vitest';

import { cleanPassword, foldDigits, parseLoginMessage } from './signInInput';

test('a phone number is the same in any digits', () => {
  expect(foldDigits('\u200E+٩٦٤ ۷۷۰\u00A01000\u00AD103')).toBe('+9647701000103');
});

test('a typed blank belongs to the password, the blanks around a pasted one do not', () => {
  // From 'abc' to 'abc ' is one character more, which counts as typing. Seven visible characters
  // after an empty field count as a paste and are trimmed.
  expect(cleanPassword('abc', 'abc ')).toBe('abc ');
  expect(cleanPassword('', ' abcd\u200F \n')).toBe('abcd');
});

// The last row has a label and a line break, yet gives null: an unlabelled password is recognised
// in capitals only.
test.each([
  ['Phone: +964 770 100 0103\nPassword: `tarvo-1`', { phone: '+964 770 100 0103', password: 'tarvo-1' }],
  ['User name：٠٧٧٠١٠٠٠١٠٣\nكلمة المرور : سر123', { phone: '٠٧٧٠١٠٠٠١٠٣', password: 'سر123' }],
  ['رقم الهاتف: 07701000103\nالرمز السري: x', { phone: '07701000103', password: 'x' }],
  ['كلمة السر:x', { phone: null, password: 'x' }],
  ['أهلاً\nHKTM-4W7R-PX29-QDNE', { phone: null, password: 'HKTM-4W7R-PX29-QDNE' }],
  ['HKTM-4W7R-PX29-QDNE', null], // one line: a password, typed or pasted by itself
  ['Phone: 07701000103\nhktm-4w7r-px29-qdne', null],
])('reads the message of HR: %j', (message, found) => {
  expect(parseLoginMessage(message)).toEqual(found);
});
