// Starts the Android bundle in a context of its own, and starts it anew whenever the app asks for that.
import { setTimeout as sleep } from 'node:timers/promises';

import builtIns from './builtIns.json';
import type { Ask, Engine } from './engine';
import type { Installed } from './installed';
import { createMachine } from './machine';

export interface Screen {
  /** The keys of the routes in view, from the outermost. */
  screens: string[];
  texts: string[];
  buttons: string[];
}

export interface Setup {
  engine: Engine;
  installed: Installed;
  folder: string;
  /** Every request goes here, whatever host it names. */
  servers: string;
  reporterAddress?: string;
}

const QUIET_MS = 60;
const PATIENCE_MS = 20_000;

const write = (value: unknown) =>
  JSON.stringify(value, (_, part) =>
    part instanceof Uint8Array ? { $bytes: Buffer.from(part).toString('latin1') } : part,
  );
const unpack = (_: string, part: { $bytes?: number[] } | null) => (part?.$bytes ? Uint8Array.from(part.$bytes) : part);
const parse = (text: string) => JSON.parse(text, text.includes('"$bytes"') ? unpack : undefined);

export async function createPhone({ engine, installed, folder, servers, reporterAddress }: Setup) {
  const machine = await createMachine(folder);
  const config = { ...installed.config, extra: { ...installed.config.extra, reporterAddress } };
  const faults: string[] = [];
  const warnings = new Set<string>();
  const requests: { path: string; headers: Headers }[] = [];
  /** All that the crash reporter has handed to its native half. */
  const reported: string[] = [];
  const timers = new Map<number, NodeJS.Timeout>();
  const network = { type: 'WIFI', isConnected: true, isInternetReachable: true };
  let isRTL = false; // React Native does not follow the phone's own language: it takes a restart to mirror
  let isMirrored = isRTL;
  let hasScreen = true;
  let receiver = '';
  let life = 0;
  let busy = 0;
  let call: Ask;
  const tell = <T>(...args: unknown[]) => JSON.parse(call(write(args))) as T;

  async function answerOf(url: string, init: RequestInit) {
    if (!network.isConnected) throw new Error('offline');
    const { pathname, search } = new URL(url);
    requests.push({ path: pathname, headers: new Headers(init.headers) });
    const answer = await fetch(servers + pathname + search, init);
    const { status, statusText, headers } = answer;
    return { url, status, statusText, _rawHeaders: [...headers], body: new Uint8Array(await answer.arrayBuffer()) };
  }

  const services: Record<string, (...args: never[]) => unknown> = {
    ...machine,
    builtIns: () => builtIns,
    facts: () => ({ ...installed, config, isRTL, startedAt: Date.now() }),
    fault: (text: string) => faults.push(text),
    warning: (text: string) => warnings.add(text),
    forceRTL: (force: boolean) => (isRTL = force),
    network: () => network,
    restart: () => void setImmediate(start, hasScreen),
    timer: (id: number, ms: number, again: boolean) =>
      void timers.set(
        id,
        (again ? setInterval : setTimeout)(() => tell('answer', id, null, again), ms),
      ),
    clearTimer: (id: number) => clearTimeout(timers.get(id)),
    fetch(id: number, url: string, init: RequestInit, body: Uint8Array<ArrayBuffer> | null) {
      const asker = life;
      busy++;
      void answerOf(url, { ...init, body })
        .catch((error: unknown) => ({ error: String(error) }))
        .then((answer) => asker === life && tell('answer', id, answer))
        .finally(() => busy--);
    },
    reporter(what: 'address' | 'envelope' | 'breadcrumb', content: string) {
      const text = what === 'envelope' ? Buffer.from(content, 'base64').toString() : content;
      reported.push(text);
      if (what === 'address') receiver = new URL(content).origin;
      if (what === 'envelope') void fetch(receiver, { method: 'POST', body: text }).catch(() => undefined);
    },
  };

  function stop(): void {
    life++;
    timers.forEach(clearTimeout);
    timers.clear();
    machine.closeAll();
  }
  function start(withScreen = true): void {
    stop();
    hasScreen = withScreen;
    isMirrored = isRTL;
    call = engine((text) => {
      const [name, ...args] = parse(text) as [string, ...never[]];
      try {
        return write({ value: services[name]!(...args) });
      } catch (error) {
        return write({ error: `${name}: ${String(error)}` });
      }
    });
    if (withScreen) tell('start');
  }

  const commits = () => `${life} ${tell<number>('commits')}`;
  /** Waits until the screen is as wanted and at rest: twice in a row nothing was drawn and nothing asked. */
  async function settle(isWanted: (screen: Screen) => boolean = () => true): Promise<Screen> {
    const until = Date.now() + PATIENCE_MS;
    for (let quiet = 0; ;) {
      const before = commits();
      await sleep(QUIET_MS);
      quiet = commits() === before && busy === 0 ? quiet + 1 : 0;
      if (quiet < 2 && Date.now() < until) continue;
      const screen = tell<Screen>('look');
      if (quiet >= 2 && isWanted(screen)) return screen;
      if (Date.now() >= until) {
        const what = isWanted(screen) ? 'React never stops drawing' : 'The wanted screen does not come';
        throw new Error(`${what}: ${screen.screens.at(-1)}: ${screen.texts.slice(0, 12).join(' | ')}`);
      }
    }
  }

  return {
    start,
    stop,
    settle,
    tell,
    faults,
    warnings,
    requests,
    reported,
    isMirrored: () => isMirrored,
    breakKey: machine.breakKey,
    open: (route: string) => tell('emit', 'url', { url: `${String(config.scheme)}://${route.slice(1)}` }),
    back: () => tell('emit', 'hardwareBackPress'),
    /** Waits for the last button of this name. */
    async press(name: RegExp): Promise<void> {
      const find = ({ buttons }: Screen) => buttons.findLast((label) => name.test(label));
      tell('press', find(await settle((screen) => find(screen) !== undefined)));
    },
    setOnline(isOn: boolean) {
      Object.assign(network, { type: isOn ? 'WIFI' : 'NONE', isConnected: isOn, isInternetReachable: isOn });
      tell('emitFrom', 'ExpoNetwork', 'onNetworkStateChanged', network);
    },
  };
}

export type Phone = Awaited<ReturnType<typeof createPhone>>;
