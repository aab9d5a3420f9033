import type { Breadcrumb, CaughtEvent, ReportDetails, Reporter } from './port';

export type Report =
  | ({ kind: 'error'; error: unknown } & ReportDetails)
  | ({ kind: 'message'; text: string } & ReportDetails)
  | ({ kind: 'breadcrumb' } & Breadcrumb)
  | { kind: 'user'; id: string | null }
  | { kind: 'caught'; event: CaughtEvent };

export interface Recorder extends Reporter {
  /** The newest reports, oldest first: always the same array. */
  readonly reports: Report[];
  /** What the reporter would catch by itself, such as a failed request. */
  caught(event: CaughtEvent): void;
}

const MOST = 500;

/** A reporter that sends nothing and can be read. */
export function createRecorder(): Recorder {
  const reports: Report[] = [];
  let expected = (_event: CaughtEvent) => false;
  function keep(report: Report): void {
    reports.push(report);
    if (reports.length > MOST) reports.shift();
  }
  return {
    enabled: true,
    reports,
    error: (error, details) => keep({ kind: 'error', error, ...details }),
    message: (text, details) => keep({ kind: 'message', text, ...details }),
    breadcrumb: (crumb) => keep({ kind: 'breadcrumb', ...crumb }),
    setUser: (id) => keep({ kind: 'user', id }),
    ignoreCaught(test) {
      expected = test;
    },
    caught(event) {
      if (!expected(event)) keep({ kind: 'caught', event });
    },
  };
}
