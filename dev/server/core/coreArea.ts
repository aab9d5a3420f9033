import type { Area } from '../area';
import { open } from '../http/route';
import { bootstrapRoute } from './bootstrap';
import { deviceRoutes } from './devices';
import { fileRoutes } from './files';
import { mutationRoute } from './mutations';
import { pictureRoutes } from './pictures';
import { syncRoute } from './sync';

/** What every area of the app stands on: the employee's bootstrap, the collections, changes, files and phones. */
export const coreArea: Area = {
  name: 'core',
  assumed: { fields: ['/bootstrap'] },
  routes: [
    bootstrapRoute,
    syncRoute,
    mutationRoute,
    ...fileRoutes,
    ...deviceRoutes,
    ...pictureRoutes,
    open('GET', '/app-update.json', ({ state }) => ({ body: state.settings.appUpdate })),
  ],
};
