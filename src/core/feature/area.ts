import type { ViewContext } from '@/core/format/viewContext';
import type { TextFiles, TextKey } from '@/core/lang/i18n';
import type { PushLinks } from '@/core/nav/links';

/**
 * All that the app needs to know of an area. Its file loads at every start, and an import there only when it is first
 * used: so write `useHub: (ctx) => useNewsHub(ctx)`, since `useHub: useNewsHub` would load the hook at once.
 */
export interface Area {
  /** A pair for each subject. The file of a language loads when that language is first shown. */
  readonly texts: readonly TextFiles[];
  /** Where its notifications lead. */
  readonly pushLinks?: PushLinks;
  /** Registers its outbox handlers, tasks and ports. It runs at every start, also at one without screens. */
  readonly install?: () => void;
  /** What the server grants and how things stand. The tab is built anew for every new record, so keep it in a memo. */
  readonly useHub?: (ctx: ViewContext) => HubOffer;
  /** Runs in Today's first frame: it reads the bootstrap and no more. Keep the record in a memo. */
  readonly useTodayLinks?: () => EntryLinks;
}

let areas: readonly Area[] = [];
/** Registers the areas, once, at start-up. */
export function setAreas(list: readonly Area[]): void {
  areas = list;
}
export const allAreas = (): readonly Area[] => areas;

/** `icon` and `tone`, which `ui/hubLook.d.ts` enters: the core knows no drawings. */
export interface HubLook {}

/** One service that the employee may open. */
export interface HubRow extends HubLook {
  /** Stored with the employee's shortcuts: never rename one. */
  readonly key: string;
  readonly title: string;
  /** A count, a month or a state. */
  readonly meta: string | null;
  readonly target: string;
  /** Field work with clients: only for those who are entitled to it. */
  readonly crm?: true;
}

interface Service extends HubLook, Pick<HubRow, 'key' | 'crm'> {
  readonly title: TextKey;
  readonly target: string | null | undefined;
  readonly meta?: string | null;
}

/** A list of one row, or of none when there is nothing to open. */
export const item = (ctx: ViewContext, { title, target, meta = null, ...rest }: Service): readonly HubRow[] =>
  target ? [{ ...rest, title: ctx.t(title), meta, target }] : [];

export type GroupKey =
  | 'requests'
  | 'work'
  | 'field'
  | 'my_team'
  | 'sales'
  | 'collect'
  | 'hr_admin'
  | 'company'
  | 'settings';

/** Each is null where the server does not grant it. */
export interface PayrollLinks {
  readonly payslips: string | null;
  readonly documents: string | null;
  readonly payslip: (id: string) => string | null;
}
export const NO_PAYROLL_LINKS: PayrollLinks = { payslips: null, documents: null, payslip: () => null };

/** What an area adds to the Services tab. */
export interface HubOffer {
  /** Made with `item`. The group "settings" is only on the page of those who have nothing but their work. */
  readonly rows?: Partial<Record<GroupKey, readonly HubRow[]>>;
  /** Offered to "most used". */
  readonly tiles?: readonly HubRow[];

  // each of these is set by one area alone, and the tab makes the rest of it
  /** Gives the payslip's slide and tile, and the card of the documents. */
  readonly payroll?: PayrollLinks;
  /** The newest payslip that the employee has opened, as 2026-05. */
  readonly openedMonth?: string | null;
  /** The digital card, which the banner opens, and the list of colleagues. */
  readonly people?: { readonly card: string | null; readonly directory: string | null };
  /** The employee has the group "work" and their account, and nothing else. */
  readonly workOnly?: boolean;
}

type Path = string | null;
type ById = (id: string) => Path;

/** The ways from Today into other areas that the employee is served. An area that offers none is missing. */
export interface EntryLinks {
  readonly payroll?: { readonly payslip: ById; readonly hrInfo: ById };
  readonly sales?: Readonly<Record<'mySales' | 'targets' | 'erp' | 'targetsOverview', Path>>;
  readonly news?: { readonly post: ById; readonly feed: Path };
  readonly events?: { readonly events: Path };
  readonly training?: { readonly ref: ById };
}
