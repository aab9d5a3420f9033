import { expect, test } from 'vitest';

import { groupPhoneDisplay, phoneFieldValue } from './phoneDisplay';

test.each([
  ['', ''],
  ['0770', '0770'],
  ['07701', '0770 1'],
  ['0770100', '0770 100'],
  ['07701000', '0770 100 0'],
  ['٠٧٧٠١٠٠٠١٠٣', '0770 100 0103'],
  ['+9647701000103', '+9647701000103'],
  ['0770-100 0103', '0770-1000103'],
])('%s reads as %s', (typed, shown) => expect(groupPhoneDisplay(typed)).toBe(shown));

test('digits do not jump while they are typed', () => {
  expect(phoneFieldValue('0770 100 0103', true)).toBe('07701000103');
});
