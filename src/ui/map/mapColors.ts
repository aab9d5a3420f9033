/** The pins of clients on field screens. */
export const PIN_COLORS = {
  ordering: '#1F6E8C',
  /** No order for 60 days. */
  quiet: '#C98A2B',
  /** Buys elsewhere. */
  direct: '#6A3D63',
  selected: '#E30613',
  start: '#E30613',
} as const;

/** The points of a day's route. */
export const ROUTE_COLORS = {
  start: '#1B6443',
  end: '#7A0A12',
  visit: '#E30613',
  flagged: '#D89A2B',
} as const;
