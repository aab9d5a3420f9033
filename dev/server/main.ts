import { parseArgs } from 'node:util';

import { startServer } from './createServer';

const { values } = parseArgs({ options: { port: { type: 'string', short: 'p' } } });
const port = Number(values.port ?? process.env['TARVO_SERVER_PORT'] ?? 4110);

startServer({ port }).then(
  ({ url, state }) =>
    console.log(`Both server sides at ${url}, with ${state.people.size} people: see dev/server/README.md`),
  (error: NodeJS.ErrnoException) => {
    console.error(error.code === 'EADDRINUSE' ? `Port ${port} is taken: choose another one with --port` : error);
    process.exitCode = 1;
  },
);
