/** The tabs at one moment. */
export interface TabStacks {
  /** The group of the one in view. */
  readonly tab: string;
  /** How many pages lie on each one's first. */
  readonly depths: Readonly<Record<string, number>>;
}

interface Crossing {
  readonly from: string;
  readonly to: string;
  /** The depth of `to` without the page that the link opened. */
  readonly base: number;
  hasArrived: boolean;
}

/** A link that changes the tab. */
interface TabLink {
  readonly group: string;
  /** Else it opens the tab's first page, which back does not close. */
  readonly opensPage: boolean;
}

let link: TabLink | null = null;

/** A link is about to open something whose home is another tab. Null for one that stays in its own. */
export function noteTabLink(to: TabLink | null): void {
  link = to;
}

/** Whether the tab is about to come into view by a link. */
export const isLinkedTab = (group: string | undefined): boolean => link !== null && link.group === group;

/**
 * Most pages have one home, so a link may change the tab. When that page is closed, by whichever kind of back, the
 * employee is to be where they tapped. One for each navigator of tabs.
 */
export function createTabReturn() {
  const crossings: Crossing[] = [];
  let last: TabStacks | null = null;

  function changeTab(now: TabStacks): void {
    if (last && link?.opensPage && isLinkedTab(now.tab)) {
      crossings.push({ from: last.tab, to: now.tab, base: last.depths[now.tab] ?? 0, hasArrived: false });
    }
    link = null;
    while (crossings.length > 0 && crossings.at(-1)?.to !== now.tab) crossings.pop();
  }

  return {
    /** With every state of the tabs. Gives the tab to return to. */
    see(now: TabStacks): string | null {
      if (now.tab !== last?.tab) changeTab(now);
      last = now;
      const crossing = crossings.at(-1);
      if (!crossing) return null;
      const above = (now.depths[now.tab] ?? 0) - crossing.base;
      // the tab changes first, and its stack a render later: not at all when the page lay open there already
      crossing.hasArrived ||= above > 0;
      if (above > 0 || (above === 0 && !crossing.hasArrived)) return null;
      crossings.pop();
      return crossing.from;
    },
    /** The employee has chosen a tab in the dock. */
    forget(): void {
      crossings.length = 0;
      link = null;
    },
  };
}
