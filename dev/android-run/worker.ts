// A process that plays one phone after another, as `run.ts` hands them out.
import '../testTime'; // before anything keeps the clock
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';

import { loadPages, visitsOf } from '../../e2e/areaPages';
import { createEngine, type Engine } from './engine';
import type { Installed } from './installed';
import { STORIES, type Story } from './stories';
import { type Language, type Result, startTrial } from './trial';

export type Job = { story: keyof typeof STORIES } | { employee: number; language: Language; sorts: string[] };
export interface Order {
  job: Job;
  bundle: string;
  installed: Installed;
  areas: string[];
}
export interface Outcome {
  who: string;
  results: Result[];
  warnings: string[];
}

function pagesStory({ sorts, ...who }: Exclude<Job, { story: string }>, areas: string[]): Story {
  return {
    ...who,
    async play({ phone, server, home, enter, check, report }) {
      const visits = visitsOf(await loadPages(areas), server.state, who.employee);
      await enter();
      for (const sort of sorts) {
        const [address] = visits.find((visit) => visit[1] === sort)!;
        phone.open(address);
        await check(address).catch((error: unknown) => {
          report(address, String(error));
          phone.start(); // the next page gets an app that works
          return check(home);
        });
      }
    },
  };
}

async function startReceiver() {
  const received: string[] = [];
  const server = createServer((request, response) => {
    void text(request).then((body) => response.end(void received.push(body)));
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  return { received, address: `http://key@127.0.0.1:${(server.address() as AddressInfo).port}/1`, server };
}

let engine: Engine | undefined;

async function play({ job, bundle, installed, areas }: Order): Promise<Outcome> {
  const story: Story = 'story' in job ? STORIES[job.story] : pagesStory(job, areas);
  const { employee, language } = story;
  const results: Result[] = [];
  const receiver = story.reports && (await startReceiver());
  const trial = await startTrial({
    engine: (engine ??= createEngine(bundle)),
    installed,
    employee,
    language,
    reporterAddress: receiver?.address,
    onResult: (result) => results.push(result),
  });
  try {
    await story.play(trial, receiver?.received ?? []);
  } catch (error) {
    trial.report('story' in job ? job.story : 'its pages', (error as Error).stack ?? String(error));
  }
  await trial.close();
  receiver?.server.close();
  return { who: `${employee} ${language}`, results, warnings: [...trial.phone.warnings] };
}

process.on('message', (order: Order) => {
  play(order).then(
    (outcome) => process.send!(outcome),
    (error: unknown) => {
      console.error(error);
      process.exit(1);
    },
  );
});
process.on('disconnect', () => process.exit());
