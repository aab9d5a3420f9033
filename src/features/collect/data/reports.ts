export const REPORT_REASONS = ['refuses_pay', 'refuses_return', 'wants_time', 'closed', 'disputes', 'other'] as const;
export type ReportReason = (typeof REPORT_REASONS)[number];

export const needsNote = (reason: ReportReason): boolean => reason === 'other' || reason === 'disputes';

export const REPORT_TONE = {
  open: 'amber',
  escalated: 'amber',
  cm_handles: 'quiet',
  extended: 'green',
  stop_supply: 'red',
  withdrawn: 'quiet',
} as const;

export const EXTEND_CHOICES = [7, 14, 30] as const;
export const MAX_EXTEND_DAYS = 120;

/** An invoice with such a report gets no second one. */
export const reportActive = (report: { readonly status: string } | null | undefined): boolean =>
  report?.status === 'open' || report?.status === 'escalated';

const MAP_ADDRESS = process.env.EXPO_PUBLIC_MAP_URL ?? 'https://maps.google.com';
export const mapUrl = (lat: number, lng: number): string => `${MAP_ADDRESS}/?q=${lat},${lng}`;
