import Constants from 'expo-constants';

import type { CaughtEvent, ReportDetails, Reporter } from './port';
import type { Service } from './startSentry';

/** The service is a megabyte of code, which the first screen does not wait for. */
const START_AFTER_MS = 5000;
const MOST_WAITING = 100;

const address = (Constants.expoConfig?.extra?.['reporterAddress'] as string | undefined) ?? '';
const usualHandler = ErrorUtils.getGlobalHandler();
const waiting: ((service: Service) => void)[] = [];
let isExpected = (_event: CaughtEvent) => false;
let user: { id: string } | null = null;
let started: Service | undefined;

function start(): Service {
  if (started) return started;
  ErrorUtils.setGlobalHandler(usualHandler);
  const { startSentry } = require('./startSentry') as typeof import('./startSentry');
  started = startSentry(address, (event) => isExpected(event));
  started.setUser(user);
  for (const work of waiting.splice(0)) work(started);
  return started;
}

function now(work: (service: Service) => unknown): void {
  try {
    if (address) work(start());
  } catch {
    // a failing reporter has nobody to tell, and must not break its caller
  }
}

if (address) {
  setTimeout(() => now(() => undefined), START_AFTER_MS);
  // a crash before that starts it at once, and goes to the handler that it has put in
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    now(() => undefined);
    ErrorUtils.getGlobalHandler()(error, isFatal);
  });
}

const contextOf = ({ fingerprint, ...rest }: ReportDetails = {}) => ({ ...rest, fingerprint: fingerprint?.slice() });

/** Without an address nothing is loaded, kept or sent. */
export const reporter: Reporter = {
  enabled: address !== '',
  error: (error, details) => now((service) => service.captureException(error, contextOf(details))),
  message: (text, details) => now((service) => service.captureMessage(text, contextOf(details))),
  breadcrumb(crumb) {
    const timestamp = Date.now() / 1000;
    const add = (service: Service) => service.addBreadcrumb({ ...crumb, timestamp });
    if (started) now(add);
    else if (address && waiting.length < MOST_WAITING) waiting.push(add);
  },
  setUser(id) {
    user = id === null ? null : { id };
    if (started) now((service) => service.setUser(user));
  },
  ignoreCaught(expected) {
    isExpected = expected;
  },
};
