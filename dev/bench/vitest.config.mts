import path from 'node:path';

import { defineConfig } from 'vitest/config';

const root = path.join(import.meta.dirname, '../..');

/** Prints figures and checks nothing: `npm run bench`. */
export default defineConfig({
  root,
  define: { __DEV__: 'true' },
  resolve: {
    extensions: ['.node.ts', '.web.ts', '.mjs', '.js', '.ts', '.json'],
    alias: [{ find: /^@\/(.*)$/, replacement: path.join(root, 'src/$1') }],
  },
  test: {
    include: ['dev/bench/*.bench.ts'],
    setupFiles: ['dev/host-ports.ts'],
    testTimeout: 0,
    reporters: ['dot'],
    disableConsoleIntercept: true,
  },
});
