import { clock } from '@/platform/clock/clock';
import { reporter } from '@/platform/reporter/reporter';

import { isExpectedLoginColdStart } from './expectedColdStart';

type Data = Readonly<Record<string, unknown>>;

reporter.ignoreCaught(isExpectedLoginColdStart);

/** `where` names the place that caught the error. */
export function reportError(
  error: unknown,
  { where, componentStack }: { where?: string; componentStack?: string } = {},
) {
  reporter.error(error, {
    ...(where ? { tags: { where } } : {}),
    ...(componentStack ? { contexts: { react: { componentStack } } } : {}),
  });
}

/** The employee that later reports are about; null when nobody is signed in. */
export const setReporterUser = (employeeId: string | null): void => reporter.setUser(employeeId);

const crumbs =
  (category: string) =>
  ({ event, data }: { event: string; data?: Data }): void =>
    reporter.breadcrumb({ category, message: event, level: 'info', ...(data ? { data } : {}) });

// not "auth": crash services blank whatever carries that word
export const addAuthBreadcrumb = crumbs('signin');
export const addReloadBreadcrumb = crumbs('reload');
export const addLifecycleBreadcrumb = crumbs('lifecycle');
export const addTodayBreadcrumb = crumbs('today');

const FRAME_MS = 16;

/** Runs a screen's read of the phone's own store. One that costs a frame or more leaves a breadcrumb. */
export function timedRead<T>(label: string, read: () => T): T {
  const start = clock.now();
  try {
    return read();
  } finally {
    const ms = clock.now() - start;
    if (ms > FRAME_MS) reporter.breadcrumb({ category: 'read', message: label, level: 'info', data: { ms } });
  }
}
