import path from 'node:path';

import { defineConfig } from 'vitest/config';

const root = path.join(import.meta.dirname, '../..');

/** Prints figures and checks nothing: `vitest run --config dev/bench/vitest.config.mts`. */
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
    fileParallelism: false,
    testTimeout: 60_000,
    disableConsoleIntercept: true,
  },
});
