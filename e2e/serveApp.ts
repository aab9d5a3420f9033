import { existsSync, readFileSync, realpathSync, statSync } from 'node:fs';
import { createServer, request } from 'node:http';
import type { AddressInfo } from 'node:net';
import path from 'node:path';

/** The setting names another build, for trying something beside the tests. */
const BUILD = process.env['BUILD'] ?? 'dist/journeys';
const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
};

/** Serves the browser build, and below `/servers` the stand-in for both server sides. */
export async function serveApp(standIn: string, build = BUILD): Promise<{ url: string; close(): Promise<void> }> {
  // where a link leads now: a newer build behind it lacks the parts that an open page has yet to load
  const folder = realpathSync(path.resolve(import.meta.dirname, '..', build));
  const server = createServer((ask, answer) => {
    const { pathname } = new URL(ask.url ?? '/', 'http://app');
    if (pathname.startsWith('/servers/')) {
      const target = new URL((ask.url ?? '').slice('/servers'.length), standIn);
      const passed = request(
        target,
        { method: ask.method, headers: { ...ask.headers, host: target.host } },
        (given) => {
          answer.writeHead(given.statusCode ?? 502, { ...given.headers, connection: 'close' });
          given.pipe(answer);
          given.on('close', () => !given.complete && answer.destroy()); // a cut answer must reach the app as one
        },
      );
      passed.on('error', () => answer.destroy());
      ask.pipe(passed);
      return;
    }
    const wanted = path.join(folder, path.normalize(decodeURIComponent(pathname)));
    const file = existsSync(wanted) && statSync(wanted).isFile() ? wanted : path.join(folder, 'index.html');
    answer.writeHead(200, {
      'content-type': TYPES[path.extname(file)] ?? 'application/octet-stream',
      // a file that is named after its content never changes: it stays on the phone, as an installed app does
      'cache-control': /[0-9a-f]{32}\.\w+$/.test(file) ? 'max-age=31536000, immutable' : 'no-cache',
    });
    answer.end(readFileSync(file));
  });
  server.maxRequestsPerSocket = 1; // as the stand-in: a browser would repeat a request whose answer is lost
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}
