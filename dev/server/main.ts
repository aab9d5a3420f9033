import { parseArgs } from 'node:util';

import { startServer } from './createServer';
import { PASSWORD } from './people';

const { values } = parseArgs({ options: { port: { type: 'string', short: 'p' } } });
const port = Number(values.port ?? process.env['TARVO_SERVER_PORT'] ?? 4110);

async function main(): Promise<void> {
  try {
    const { url, state } = await startServer({ port });
    console.log(`The stand-in servers answer at ${url}. Sign in as one of these people, password ${PASSWORD}:\n`);
    for (const person of state.people.values()) {
      if (!person.blocked && !person.mustChangePassword) {
        console.log(`  ${person.phone}  ${person.name.en.padEnd(16)}${person.job.en}`);
      }
    }
    console.log("\nMore people and the servers' switches: dev/server/README.md");
  } catch (error) {
    const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
    console.error(isTaken ? `Port ${port} is taken: choose another one with --port` : error);
    process.exitCode = 1;
  }
}

void main();
