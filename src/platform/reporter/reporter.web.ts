import { createRecorder, type Report } from './recorder';

declare global {
  interface Window {
    /** For development: what the app has reported since the page was loaded. */
    tarvoReports?: readonly Report[];
  }
}

export const reporter = createRecorder();
window.tarvoReports = reporter.reports;
