import * as Sentry from '@sentry/react-native';

import type { CaughtEvent } from './port';
import { scrub } from './scrub';

export type Service = Pick<typeof Sentry, 'captureException' | 'captureMessage' | 'addBreadcrumb' | 'setUser'>;

/** From here on it also catches crashes by itself. Its native half keeps reports until there is a network. */
export function startSentry(dsn: string, isExpected: (event: CaughtEvent) => boolean): Service {
  Sentry.init({
    dsn,
    sendDefaultPii: false,
    enableCaptureFailedRequests: true,
    patchGlobalPromise: false,
    // only the app's own breadcrumbs: logs and addresses hold names and ids
    integrations: [Sentry.breadcrumbsIntegration({ console: false, xhr: false, fetch: false })],
    // a native crash takes its breadcrumbs along without passing `beforeSend`
    beforeBreadcrumb: scrub,
    beforeSend(event) {
      if (isExpected(event)) return null;
      const { message, exception, request, tags, extra, contexts, breadcrumbs, fingerprint } = event;
      return { ...event, ...scrub({ message, exception, request, tags, extra, contexts, breadcrumbs, fingerprint }) };
    },
  });
  return Sentry;
}
