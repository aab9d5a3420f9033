// Steps of a check that run side by side. Each one's output is held until it ends, so that none is mixed into another.
import { spawn } from 'node:child_process';

import { bin, env, giveUp, root } from './setup.mjs';

/** Gives a function that runs the step, and answers with its title if it has failed. `quiet` shows a failure only. */
export const step =
  (title, program, args, { settings = {}, quiet = false } = {}) =>
  () =>
    new Promise((resolve) => {
      const start = Date.now();
      const output = [];
      const child = spawn(program === 'node' ? process.execPath : bin(program), args, {
        cwd: root,
        stdio: ['ignore', 'pipe', 'pipe'],
        shell: process.platform === 'win32' && program !== 'node',
        env: { ...env, ...settings },
      });
      for (const stream of [child.stdout, child.stderr]) stream.on('data', (chunk) => output.push(chunk));
      child.on('error', (error) => output.push(Buffer.from(`${error.message}\n`)));
      child.on('close', (status) => {
        console.log(`\n— ${title}: ${((Date.now() - start) / 1000).toFixed(1)} s`);
        if (!quiet || status !== 0) process.stdout.write(Buffer.concat(output));
        resolve(status === 0 ? null : title);
      });
    });

/** A lane is a step, or a list of steps in their order. A failure ends the program, once all lanes have ended. */
export async function sideBySide(...lanes) {
  const failures = await Promise.all(
    lanes.map(async (lane) => {
      for (const run of [lane].flat()) {
        const failure = await run();
        if (failure) return [failure];
      }
      return [];
    }),
  );
  if (failures.flat().length > 0) giveUp(`Failed: ${failures.flat().join('; ')}.`);
}
