import { createHash } from 'node:crypto';

import { expect, test } from 'vitest';

import { MAP_LIBRARY } from '@/ui/map/mapSettings';

import { startServer } from '../createServer';

test('the map library is the very one that the app asks for', async () => {
  const server = await startServer();
  for (const { url, integrity } of Object.values(MAP_LIBRARY)) {
    const answer = await fetch(server.url + new URL(url).pathname);
    const digest = createHash('sha256')
      .update(Buffer.from(await answer.arrayBuffer()))
      .digest('base64');
    expect([answer.headers.get('access-control-allow-origin'), `sha256-${digest}`]).toEqual(['*', integrity]);
  }
  await server.close();
});
