import type { ViewContext } from '@/core/format/viewContext';
import type { CardTarget } from '@/core/launch/launchMachine';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import type { LateCards } from '../data/useLateCards';
import type { PulseVM } from '../model/pulseVM';
import type { RequestRow } from '../model/requestRows';
import type { TodayScreenState } from '../model/screenState';
import type { TodayData } from '../model/todayData';
import type { TodayLinks } from '../model/todayLinks';

/** What the employee can do without leaving Today. */
export interface TodayActions {
  readonly open: (path: string) => void;
  /** Through the lock, where there is one. */
  readonly openPayslip: (path: string) => void;
  readonly refresh: () => void;
  /** Where the line of the red card lies. */
  readonly onCardMeasured: (place: CardTarget) => void;
  /** Takes away a change that came back. */
  readonly dismiss: (row: OutboxRow) => void;
}

/** The day that all sections show. */
export interface TodayView {
  readonly ctx: ViewContext;
  readonly data: TodayData;
  /** When the server gave it. */
  readonly receivedAt: string | null;
  readonly state: TodayScreenState;
  /** The employee's own, as the phone has them. */
  readonly requests: readonly RequestRow[];
  /** Null when nothing waits any more. */
  readonly pulse: PulseVM | null;
  readonly links: TodayLinks;
  readonly act: TodayActions;
}

export interface SectionProps {
  readonly view: TodayView;
  readonly size?: 'compact' | 'full';
}

/** Of a section that is read apart from the day. */
export interface LateSectionProps extends SectionProps {
  readonly cards: LateCards;
}
