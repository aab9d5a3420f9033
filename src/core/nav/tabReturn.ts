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

let linkedTo: string | null = null;

/** A link is about to open a page whose home is this other tab. */
export function noteTabLink(group: string | null): void {
  linkedTo = group;
}

/**
 * Most pages have one home, so a link may change the tab. When that page is closed, by whichever kind of back, the
 * employee is to be where they tapped. One for each navigator of tabs.
 */
export function createTabReturn() {
  const crossings: Crossing[] = [];
  let last: TabStacks | null = null;

  function changeTab(now: TabStacks): void {
    if (last && linkedTo === now.tab) {
      crossings.push({ from: last.tab, to: now.tab, base: last.depths[now.tab] ?? 0, hasArrived: false });
    }
    linkedTo = null;
    while (crossings.length > 0 && crossings.at(-1)?.to !== now.tab) crossings.pop();
  }

  return {
    /** With every state of the tabs. Gives the tab to return to. */
    see(now: TabStacks): string | null {
      if (now.tab !== last?.tab) changeTab(now);
      last = now;
      const crossing = crossings.at(-1);
      if (!crossing) return null;
      const isOpen = (now.depths[now.tab] ?? 0) > crossing.base;
      // the tab changes first, and its stack a render later
      crossing.hasArrived ||= isOpen;
      if (isOpen || !crossing.hasArrived) return null;
      crossings.pop();
      return crossing.from;
    },
    /** The employee has chosen a tab in the dock. */
    forget(): void {
      crossings.length = 0;
      linkedTo = null;
    },
  };
}
