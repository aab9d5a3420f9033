import { type IncomingMessage, type ServerResponse, createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as sleep } from 'node:timers/promises';

import type { Answer, Ask, State } from './area';
import { areas } from './areas';
import { type Controls, answerControl, createControls } from './controls';
import { createState } from './createState';
import { createFaults, distort, replacement } from './http/faults';
import { createLog } from './http/log';
import { readAsk } from './http/readAsk';
import { refuse } from './http/refuse';
import { createRouter } from './http/route';
import { CORS, errorAnswer, send } from './http/send';

export interface Server {
  readonly url: string;
  readonly port: number;
  /** What the servers hold now; a reset makes a new one. */
  readonly state: State;
  readonly controls: Controls;
  readonly close: () => Promise<void>;
}

interface Options {
  /** 0, the default, takes any free port. */
  readonly port?: number;
  readonly now?: () => number;
}

const find = createRouter(areas.flatMap((area) => area.routes ?? []));

async function answerOf(ask: Ask): Promise<Answer> {
  try {
    const found = find(ask.method, ask.path);
    return found ? await found.route.answer(ask, found.params) : refuse(404, 'not_found', { reason: 'not_served' });
  } catch (error) {
    return errorAnswer(error);
  }
}

/** Starts both server sides, for this machine only. */
export async function startServer({ port = 0, now = Date.now }: Options = {}): Promise<Server> {
  const clock = { offsetMs: 0 };
  const serverNow = () => now() + clock.offsetMs;
  const faults = createFaults();
  const log = createLog();
  let epoch = Date.now();
  let state = createState(areas, serverNow, epoch);

  function reset(): void {
    clock.offsetMs = 0;
    faults.clear();
    log.clear();
    state = createState(areas, serverNow, ++epoch);
  }
  const controls = createControls({ state: () => state, reset, clock, faults, log });

  async function serve(request: IncomingMessage, response: ServerResponse): Promise<void> {
    if (request.method === 'OPTIONS') return void response.writeHead(204, CORS).end();
    const ask = await readAsk(request, state);
    const control = answerControl(controls, ask);
    if (control) return send(response, control, serverNow());

    const entry = log.add(ask);
    const fault = faults.take(ask.method, ask.path);
    if (fault?.delayMs) await sleep(fault.delayMs, undefined, { ref: false });
    if (fault?.stall) return undefined;
    if (fault?.drop === 'before') return void request.socket.destroy();
    const planned = fault && replacement(fault);
    const real = planned && !fault.applied ? planned : await answerOf(ask);
    if (fault?.drop === 'after') return void request.socket.destroy();
    const given = planned ?? (fault ? distort(real, fault) : real);
    entry.status = given.status ?? 200;
    return send(response, given, serverNow(), fault?.cut);
  }

  // on a busy machine the server would end an idle connection just as the next request takes it
  const server = createServer({ keepAliveTimeout: 0 }, (request, response) => {
    // on a connection that was used before, a browser repeats a request by itself when the answer is lost
    if (request.headers.origin) response.shouldKeepAlive = false;
    serve(request, response).catch((error: unknown) => {
      // a phone that gives up in the middle of its request gets no answer
      if (!response.destroyed) send(response, errorAnswer(error), serverNow());
    });
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, '127.0.0.1', resolve);
  });
  const { port: taken } = server.address() as AddressInfo;

  return {
    url: `http://127.0.0.1:${taken}`,
    port: taken,
    get state() {
      return state;
    },
    controls,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}
