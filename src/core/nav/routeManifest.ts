// written by `npm run routes`
import { routeEntry } from './routeEntry';

/** Every screen of the app. */
export const ROUTE_MANIFEST = [
  routeEntry('(auth)/change-password'),
  routeEntry('(auth)/login'),
  routeEntry('(auth)/offline-too-long'),
  routeEntry('(auth)/unlock'),
  routeEntry('(tasks)/guide/[n]'),
  routeEntry('(tasks)/password'),
  routeEntry('(tasks)/sample-approvers/add'),
  routeEntry('lock'),
  routeEntry('setup/biometrics'),
  routeEntry('setup/language'),
  routeEntry('setup/library'),
  routeEntry('setup/notifications'),
  routeEntry('setup/tour'),
  routeEntry('(app)/(today)/index'),
  routeEntry('(app)/(services)/services'),
  routeEntry('(app)/(myday)/myday'),
  routeEntry('(app)/(inbox)/inbox'),
  routeEntry('(app)/(me)/(settings)/sync-queue'),
  routeEntry('(app)/(me)/me'),
  routeEntry('(app)/(me)/me/details'),
  routeEntry('(app)/(me)/me/feedback'),
  routeEntry('(app)/(me)/me/guide'),
  routeEntry('(app)/(me)/me/language'),
  routeEntry('(app)/(me)/me/notifications'),
  routeEntry('(app)/(me)/me/offline'),
  routeEntry('(app)/(me)/me/sample-approvers'),
  routeEntry('(app)/(me)/me/view-as'),
];
