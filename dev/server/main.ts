import { parseArgs } from 'node:util';

import { startServer } from './createServer';
import { PASSWORD } from './people';

const { values } = parseArgs({ options: { port: { type: 'string', short: 'p' } } });
const port = Number(values.port ?? process.env['TARVO_SERVER_PORT'] ?? 4110);

startServer({ port }).then(
  ({ url, state }) => {
    console.log(`The stand-in servers answer at ${url}. Sign in as one of these people, password ${PASSWORD}:\n`);
    for (const person of state.people.values()) {
      if (!person.blocked && !person.mustChangePassword) {
        console.log(`  ${person.phone}  ${person.name.en.padEnd(16)}${person.job.en}`);
      }
    }
    console.log("\nMore people and the servers' switches: dev/server/README.md");
  },
  (error: NodeJS.ErrnoException) => {
    console.error(error.code === 'EADDRINUSE' ? `Port ${port} is taken: choose another one with --port` : error);
    process.exitCode = 1;
  },
);
