import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';

import type { Area } from '../area';
import { refuse } from '../http/refuse';
import { open } from '../http/route';

const TYPES: Readonly<Record<string, string>> = {
  'leaflet.css': 'text/css',
  'leaflet.js': 'text/javascript',
};
const { resolve } = createRequire(import.meta.url);

/** The map library, which phones get from a public server. The tiles are among the pictures of `core`. */
export const mapArea: Area = {
  name: 'map',
  routes: [
    open('GET', '/map-library/:file', async (_ask, { file }) => {
      const type = TYPES[file];
      if (!type) return refuse(404, 'not_found');
      return { headers: { 'content-type': type }, body: await readFile(resolve(`leaflet/dist/${file}`)) };
    }),
  ],
};
