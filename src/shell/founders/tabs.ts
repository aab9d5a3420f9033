import type { TextKey } from '@/core/lang/i18n';
import type { IconName } from '@/ui/icon/glyphs';

export interface FoundersTabEntry {
  readonly key: string;
  /** The name of its screen in the navigator. */
  readonly route: string;
  readonly icon: IconName;
  readonly labelKey: TextKey;
  /** Rises out of the dock. */
  readonly raised?: true;
}

export const FOUNDERS_TABS = [
  { key: 'today', route: 'index', icon: 'home', labelKey: 'founders.tab_today' },
  { key: 'reports', route: 'reports', icon: 'chart', labelKey: 'founders.tab_reports' },
  { key: 'ask', route: 'ask', icon: 'spark', labelKey: 'founders.tab_ask', raised: true },
  { key: 'tasks', route: 'tasks', icon: 'tasks', labelKey: 'founders.tab_tasks' },
  { key: 'me', route: 'me', icon: 'person', labelKey: 'founders.tab_me' },
] as const satisfies readonly FoundersTabEntry[];

/** Screens without a tab of their own. */
const TODAY_CHILD_ROUTES = new Set<string | undefined>(['alert/[id]', 'hidden']);

/** The tab that is lit while a screen is in view. */
export const dockTabFor = (route: string | undefined): string | null =>
  TODAY_CHILD_ROUTES.has(route) ? 'today' : (FOUNDERS_TABS.find((tab) => tab.route === route)?.key ?? null);

/** Coming from another tab, these begin again at their first screen. */
const POP_ON_ENTER = new Set(['ask']);

/** The navigator's record of a tab. */
export interface TabRoute {
  readonly name: string;
  readonly key?: string;
  /** Of the stack in it, once it was opened. */
  readonly state?: { readonly key?: string; readonly index?: number };
}

/** The stack that has to go back to its first screen before its tab opens. */
export const stackToPop = (tab: string, { state }: TabRoute): string | null =>
  POP_ON_ENTER.has(tab) && (state?.index ?? 0) > 0 ? (state?.key ?? null) : null;
