import { baghdadParts } from '@/core/format/dates';
import { baghdadDay, clock, dayDiff, monthName } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { LibraryState } from '@/core/session/vaultStatus';

/** What the strip on top of a page has to tell. */
export type TodayBanner =
  | { readonly kind: 'offline'; readonly queued: number }
  | { readonly kind: 'attention'; readonly count: number }
  /** Row `i` of the `n` that are being sent. */
  | { readonly kind: 'sending'; readonly i: number; readonly n: number }
  | { readonly kind: 'waiting_wifi' | 'library_downloading' | 'storage_low' };

export interface SyncBanner {
  readonly variant: 'offline' | 'attention' | 'sync';
  readonly text: string;
  readonly role: 'status' | 'alert';
  /** From 0 to 1. */
  readonly progress: number | null;
  /** The text of an action. */
  readonly link?: string;
}

type Texts = Pick<ViewContext, 't'>;

export const bannerRole = (kind: TodayBanner['kind']): SyncBanner['role'] =>
  kind === 'attention' ? 'alert' : 'status';

/** `signInNeeded`: the network alone will not send what waits. */
export function bannerVM({ t }: Texts, status: TodayBanner | null, signInNeeded = false): SyncBanner | null {
  if (!status) return null;
  const base = { role: bannerRole(status.kind), progress: null };
  switch (status.kind) {
    case 'offline': {
      const { queued: count } = status;
      const isHeld = signInNeeded && count > 0;
      const text = t(isHeld ? 'today.offline_actions_wait_for_sign_in' : 'today.offline_actions_will_send', { count });
      return { ...base, variant: 'offline', text };
    }
    case 'attention':
      return { ...base, variant: 'attention', text: t('today.actions_need_attention', { count: status.count }) };
    case 'sending': {
      const { i, n } = status;
      const text = t('today.sending_n1_of_n2', { n1: i, n2: n });
      return { ...base, variant: 'sync', text, progress: n > 0 ? i / n : null };
    }
    case 'waiting_wifi':
      return { ...base, variant: 'sync', text: t('today.documents_and_payslips_on_wi_fi') };
    case 'library_downloading':
      return { ...base, variant: 'sync', text: t('login.preparing_your_offline_library') };
    case 'storage_low': {
      const text = t('me.your_phone_is_low_on_space');
      return { ...base, variant: 'attention', text, link: t('today.free_up_space') };
    }
    default:
      return null;
  }
}

/** While the first sync of a new phone runs. */
export const loadingBannerVM = ({ t }: Texts): SyncBanner => ({
  variant: 'sync',
  text: t('today.getting_your_essentials_first_then_saving'),
  role: 'status',
  progress: 0.33,
});

export interface Freshness {
  /** When the answer in view came. */
  readonly at: string;
  /** `warn`: a refresh has failed although the phone is online. */
  readonly kind: 'warn' | 'quiet';
}

export interface FreshnessLine {
  readonly kind: Freshness['kind'];
  readonly text: string;
  readonly retry: string | null;
}

/** Says how old the data in view is. */
export function freshnessVM({ t, now }: Pick<ViewContext, 't' | 'now'>, input: Freshness | null): FreshnessLine | null {
  const parts = baghdadParts(input?.at);
  if (!input || !parts) return null;
  const days = dayDiff(baghdadDay(input.at), baghdadDay(now));
  const time = clock(input.at);
  const date = { day: parts.day, month: monthName(t, parts.month) };
  if (input.kind === 'warn') {
    const text =
      days <= 0 ? t('today.couldnt_refresh_showing_n1', { n1: time }) : t('today.couldnt_refresh_showing_date', date);
    return { kind: 'warn', text, retry: t('today.retry') };
  }
  if (days <= 0) return { kind: 'quiet', text: t('common.updated_today_at_n1', { time }), retry: null };
  const text =
    days === 1 ? t('common.updated_yesterday_at_time', { time }) : t('common.updated_date_at_time', { ...date, time });
  return { kind: 'quiet', text, retry: null };
}

type LineState = 'done' | 'working' | 'waiting_wifi' | 'paused';

export interface FirstSyncLines {
  readonly essentials: LineState;
  readonly history: LineState;
  readonly documents: LineState;
}

/** The first sync brings one thing after the other. */
export const firstSyncLines = (library: LibraryState): FirstSyncLines => ({
  essentials: 'working',
  history: 'paused',
  documents: library === 'downloading' ? 'working' : 'waiting_wifi',
});

export interface LoadingChecklist {
  readonly title: string;
  readonly rows: readonly {
    readonly key: keyof FirstSyncLines;
    readonly label: string;
    readonly state: 'done' | 'working' | 'waiting';
  }[];
}

export function loadingChecklist({ t }: Texts, lines: FirstSyncLines): LoadingChecklist {
  const row = (key: keyof FirstSyncLines, label: TextKey) => {
    const state = lines[key];
    return { key, label: t(label), state: state === 'done' || state === 'working' ? state : 'waiting' } as const;
  };
  return {
    title: t('today.getting_ready_for_offline'),
    rows: [
      row('essentials', 'today.your_profile_and_balances'),
      row('history', 'today.requests_and_inbox'),
      row('documents', 'today.documents_and_payslips'),
    ],
  };
}
