export interface CalendarEvent {
  readonly title: string;
  /** In epoch milliseconds. */
  readonly startDate: number;
  readonly endDate: number;
  readonly timeZone: string;
  readonly location: string | null;
  readonly url: string | null;
  readonly notes: string | null;
}

export interface Calendar {
  /** Opens the calendar's own form, filled in. Null when the user leaves it, and on Android always: it never tells. */
  create(event: CalendarEvent): Promise<string | null>;
  /** Rejects when the event is gone. */
  open(id: string): Promise<void>;
}
