export const ALERT_KINDS = [
  'stock_runout',
  'expiry_sellby',
  'debt_overdue',
  'target_pace',
  'visit_flags',
  'pharmacies_stopped',
  'approvals_pending',
] as const;

/** What the server warns of. */
export type AlertKind = (typeof ALERT_KINDS)[number];
