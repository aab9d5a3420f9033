// One employee with a new phone and servers of their own.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { matchRoute } from '../../src/core/nav/resolveUrl';
import { startServer } from '../server/createServer';
import { PASSWORD, personOf } from '../server/people';
import { createPhone, type Screen, type Setup } from './phone';

const WORDS = {
  ar: {
    phone: 'رقم الهاتف',
    password: 'كلمة المرور',
    signIn: /^دخول$/,
    go: /^(كمّل|فعّل البصمة|يلّا نبدأ)$/,
    retry: /^[^·]*مرة ثانية/,
  },
  en: {
    phone: 'Phone number',
    password: 'Password',
    signIn: /^Sign in$/,
    go: /^(Continue|Turn on .*|Let.s .*)$/,
    retry: /^Try again/,
  },
};
const SETUP = ['language', 'notifications', 'biometrics', 'library', 'tour'];

export type Language = keyof typeof WORDS;
export interface Result {
  name: string;
  faults: string[];
}
interface Options extends Pick<Setup, 'engine' | 'installed' | 'reporterAddress'> {
  employee: number;
  language: Language;
  onResult(result: Result): void;
}

/** A screen's key is the name of its route and 21 random characters. */
const routeOf = ({ screens }: Screen) =>
  `/${screens
    .flatMap((key) => key.replace(/-[\w-]{21}$/, '').split('/'))
    .filter((part) => !/^(\(.*\)|index|__root)$/.test(part))
    .join('/')}`;

/** A tab has no key, so its part of the address is not known; what stands before and behind it is. */
function isAt(screen: Screen, route = ''): boolean {
  const known = routeOf(screen);
  if (known === route) return true;
  if (!screen.screens.some((key) => /(^|\/)\(\w+\)-[\w-]{21}$/.test(key))) return false;
  const parts = route.split('/');
  return parts.some((_, from) =>
    parts.some((__, to) => from > 0 && to >= from && parts.toSpliced(from, to - from + 1).join('/') === known),
  );
}

export async function startTrial({ employee, language, onResult, ...setup }: Options) {
  const words = WORDS[language];
  const server = await startServer({ port: 0 });
  const person = Object.assign(personOf(server.state, employee), { language });
  const folder = mkdtempSync(path.join(tmpdir(), 'android-run-'));
  const phone = await createPhone({ ...setup, folder, servers: server.url });
  const onRejection = (error: unknown) =>
    phone.faults.push(`unhandled: ${(error as Error | null)?.stack ?? String(error)}`);
  process.on('unhandledRejection', onRejection);

  /** Whatever has gone wrong in the app since the last result counts against this one. */
  const report = (name: string, ...faults: (string | false)[]) =>
    onResult({ name, faults: [...new Set([...faults.filter((fault) => fault !== false), ...phone.faults.splice(0)])] });

  async function reach(address: string): Promise<Screen> {
    const route = matchRoute(address.replace(/\?.*/, ''))?.url;
    const isReached = (screen: Screen) => isAt(screen, route) && screen.texts.length + screen.buttons.length > 0;
    const screen = await phone.settle(isReached);
    phone.faults.push(...phone.tell<string[]>('faultsInView'));
    return screen;
  }

  async function check(address: string): Promise<void> {
    const { buttons } = await reach(address);
    report(address, buttons.some((label) => words.retry.test(label)) && 'the page offers to try again');
  }

  /** Signs in and goes through the first set-up, up to Today. */
  async function signIn(): Promise<void> {
    phone.start();
    await reach('/login');
    if (language === 'en') await phone.press(/^English$/);
    // the texts change before the restart that turns the layout, and that would empty the fields
    const hasTurned = () => phone.isMirrored() === (language === 'ar');
    await phone.settle(({ buttons }) => hasTurned() && buttons.some((label) => words.signIn.test(label)));
    phone.tell('type', words.phone, person.phone);
    phone.tell('type', words.password, PASSWORD);
    await phone.press(words.signIn);
    for (const step of SETUP) {
      await reach(`/setup/${step}`);
      await phone.press(words.go);
    }
  }

  /** Founders land in their own area, and get no video. */
  const home = person.founder ? '/founders' : '/';
  async function enter(): Promise<void> {
    await signIn();
    if (!person.founder) {
      await reach('/guide/27'); // shown once
      phone.back();
    }
    await reach(home);
    report('the way in');
  }

  async function close(): Promise<void> {
    phone.stop();
    await server.close();
    process.off('unhandledRejection', onRejection);
    rmSync(folder, { recursive: true });
  }

  return { phone, server, person, home, report, reach, check, signIn, enter, close };
}

export type Trial = Awaited<ReturnType<typeof startTrial>>;
