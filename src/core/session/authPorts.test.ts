import { afterEach, expect, test } from 'vitest';

import { authPorts, setAuthPorts } from './authPorts';

afterEach(() => setAuthPorts(null));

test('a port that is replaced leaves the others as the app has them', async () => {
  setAuthPorts({ bootstrap: async () => 'replaced' });
  setAuthPorts({ pushToken: async () => 'push' });
  expect([await authPorts().bootstrap(), await authPorts().pushToken()]).toEqual([undefined, 'push']);
});
