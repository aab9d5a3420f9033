import type { TextKey } from '@/core/lang/i18n';

/** A tab of the floating dock. */
export interface Tab {
  readonly key: 'today' | 'services' | 'inbox' | 'me';
  /** Its group of routes, which is also its name in the navigation. */
  readonly group: string;
  readonly href: string;
  readonly icon: string;
  readonly labelKey: TextKey;
  /** The count that it shows. */
  readonly badge: 'approvals' | 'inbox' | null;
  /** Its first screen. */
  readonly root: string;
}

export const TABS: readonly Tab[] = [
  {
    key: 'today',
    group: '(today)',
    href: '/',
    icon: 'sun',
    labelKey: 'common.today',
    badge: 'approvals',
    root: 'index',
  },
  {
    key: 'services',
    group: '(services)',
    href: '/services',
    icon: 'grid',
    labelKey: 'common.services',
    badge: null,
    root: 'services',
  },
  {
    key: 'inbox',
    group: '(inbox)',
    href: '/inbox',
    icon: 'inbox',
    labelKey: 'common.inbox',
    badge: 'inbox',
    root: 'inbox',
  },
  { key: 'me', group: '(me)', href: '/me', icon: 'me', labelKey: 'common.me', badge: null, root: 'me' },
];

/** The fifth tab, of people who work in the field. The dock draws it as a button of its own kind. */
export const MYDAY_TAB = { key: 'myday', group: '(myday)', href: '/myday', root: 'myday' } as const;

export type TabKey = Tab['key'] | typeof MYDAY_TAB.key;

export const tabForGroup = (group: string): Tab | null => TABS.find((tab) => tab.group === group) ?? null;

/** Any of the five. */
export const anyTabForGroup = (group: string): Tab | typeof MYDAY_TAB | null =>
  group === MYDAY_TAB.group ? MYDAY_TAB : tabForGroup(group);
