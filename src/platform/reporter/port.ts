export interface Breadcrumb {
  category: string;
  message: string;
  level?: 'info' | 'warning';
  data?: Readonly<Record<string, unknown>>;
}

export interface ReportDetails {
  level?: 'info' | 'warning' | 'error';
  tags?: Readonly<Record<string, string>>;
  /** Reports with the same fingerprint are counted as one. */
  fingerprint?: readonly string[];
  extra?: Readonly<Record<string, unknown>>;
  contexts?: Readonly<Record<string, Readonly<Record<string, unknown>>>>;
}

/** What the reporter knows about an event that it caught by itself. */
export interface CaughtEvent {
  exception?: { values?: readonly { mechanism?: { type?: string } }[] };
  request?: { method?: string; url?: string };
  contexts?: { response?: { status_code?: number } };
}

/** Where crashes and slowness are reported to. Nothing here throws or waits. */
export interface Reporter {
  readonly enabled: boolean;
  error(error: unknown, details?: ReportDetails): void;
  message(text: string, details: ReportDetails): void;
  breadcrumb(crumb: Breadcrumb): void;
  setUser(id: string | null): void;
  /** Caught events for which `expected` is true are not sent. */
  ignoreCaught(expected: (event: CaughtEvent) => boolean): void;
}
