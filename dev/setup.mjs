// Plain JavaScript without packages: this runs before anything is installed, also on a Node that is too old.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { createServer } from 'node:net';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = path.join(path.dirname(fileURLToPath(import.meta.url)), '..');
export const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CHROMIUM: chromiumFile() };

/** One clear line, and the end. */
export function giveUp(line) {
  console.error(`\n${line}`);
  process.exit(1);
}

export function checkNode() {
  const wanted = [20, 19, 4];
  const found = process.versions.node.split('.').map(Number);
  const at = wanted.findIndex((part, index) => part !== found[index]);
  if (at >= 0 && found[at] < wanted[at]) {
    giveUp(
      `Tarvo needs Node ${wanted.join('.')} or newer, and this is ${process.versions.node}: install it from nodejs.org.`,
    );
  }
}

/** Says every ten seconds that a silent step is still running. Returns the function that ends this. */
export function showProgress(title) {
  const since = Date.now();
  console.log(`${title} …`);
  const timer = setInterval(() => console.log(`  still working, ${Math.round((Date.now() - since) / 1000)} s`), 10_000);
  return () => clearInterval(timer);
}

/** Installs what is missing, or what another lock file has installed. */
export async function installPackages() {
  const installed = path.join(root, 'node_modules/.package-lock.json');
  const lock = path.join(root, 'package-lock.json');
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(lock).mtimeMs) return;
  const stop = showProgress('Installing packages (a minute, or a few on a busy machine)');
  const npm = spawn('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error', '--no-progress'], {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  const status = await new Promise((resolve) => npm.once('exit', resolve).once('error', resolve));
  stop();
  if (status !== 0)
    giveUp('The packages could not be installed: check the connection, then run the same command again.');
}

export const bin = (name) => path.join(root, 'node_modules/.bin', process.platform === 'win32' ? `${name}.cmd` : name);

/** Runs a program to its end; a failure ends this one too. */
export function run(title, program, args, options = {}) {
  const start = Date.now();
  console.log(`\n— ${title}`);
  const { status } = spawnSync(bin(program), args, {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
    ...options,
    env: { ...env, ...options.env },
  });
  if (status !== 0) giveUp(`${title}: failed.`);
  console.log(`  ${((Date.now() - start) / 1000).toFixed(1)} s`);
}

/** For a build that finds its servers below `/servers`, where `e2e/serveApp.ts` puts them. */
export const BROWSER_SETTINGS = {
  CI: '1',
  EXPO_PUBLIC_APP_API_URL: '/servers',
  EXPO_PUBLIC_BACKEND_URL: '/servers',
  EXPO_PUBLIC_DOWNLOADS_URL: '/servers',
};

export function buildForBrowser(title, folder, settings = {}) {
  run(title, 'expo', ['export', '--platform', 'web', '--output-dir', folder], {
    stdio: ['ignore', 'ignore', 'inherit'], // it would list every file
    env: { ...BROWSER_SETTINGS, ...settings },
  });
}

export const start = (program, args, options = {}) =>
  spawn(bin(program), args, { cwd: root, stdio: 'inherit', ...options, env: { ...env, ...options.env } });

export const isFree = (port) =>
  new Promise((resolve) => {
    const probe = createServer()
      .once('error', () => resolve(false))
      .once('listening', () => probe.close(() => resolve(true)))
      .listen(port, '127.0.0.1');
  });

/** Chromium or Chrome: the CHROMIUM setting, else what this machine has. The one without windows takes half the time. */
function chromiumFile() {
  const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
  const folders = (process.env.PATH ?? '').split(path.delimiter);
  return [
    process.env.CHROMIUM,
    ...folders.flatMap((folder) => names.map((name) => path.join(folder, name))),
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  ].find((file) => file && existsSync(file));
}

/** For what cannot do without one. What runs in `env` finds its file there. */
export function findChromium() {
  if (env.CHROMIUM) return env.CHROMIUM;
  return giveUp('No Chromium was found: install it (Debian: apt-get install chromium), or name its file in CHROMIUM.');
}

export const readJson = (file) => JSON.parse(readFileSync(path.join(root, file), 'utf8'));
