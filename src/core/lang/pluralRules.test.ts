import PhoneRules from 'intl-pluralrules/plural-rules';
import { expect, test } from 'vitest';

import { withoutGrouping } from './pluralRules';

test.each(['ar', 'en'])('in %s the phone counts as every browser does', (language) => {
  const [phone, browser] = [withoutGrouping(PhoneRules), Intl.PluralRules].map((Rules) => new Rules(language));
  const counts = [...Array.from({ length: 12_001 }, (_, count) => count), 1.5, 1_000_003, 2_500_000];
  expect(counts.filter((count) => phone?.select(count) !== browser?.select(count))).toEqual([]);
});
