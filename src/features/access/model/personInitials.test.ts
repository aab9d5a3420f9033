import { expect, test } from 'vitest';

import { personInitials } from './personInitials';

test.each([
  ['سارة حسن', 'س ح'],
  ['ali fadhil hussein', 'AF'],
  ['  زينب ', 'ز'],
  [' ', ''],
])('%j has the initials %j', (name, initials) => expect(personInitials(name)).toBe(initials));
