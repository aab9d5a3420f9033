import { tokens } from '@/ui/theme/tokens';

const { status, tone } = tokens;

/** The pills of the collection screens. "quiet" is for what needs nobody. */
export const PILL_COLORS = {
  green: { bg: status.success.fill, fg: status.success.ink },
  amber: { bg: status.warning.fill, fg: status.warning.ink },
  red: { bg: status.danger.fill, fg: status.danger.ink },
  blue: { bg: status.info.fill, fg: status.info.ink },
  quiet: { bg: status.neutral.fill, fg: tone.stone.ink },
} as const;

export type CollectTone = keyof typeof PILL_COLORS;

/** How old a debt is, by the number of its bucket: 1 is not yet due, 4 is the oldest. There is no bucket 0. */
export const BUCKET_COLOR: readonly string[] = ['transparent', '#3B8F6A', '#D9A440', '#D0702B', '#C4050F'];
