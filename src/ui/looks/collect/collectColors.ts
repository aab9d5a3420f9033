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

/** How old a debt is, by the number of its bucket: up to 60, 120 and 180 days, and older. There is no bucket 0. */
export const BUCKET_COLOR: readonly string[] = ['transparent', '#BFD9E3', '#1F6E8C', '#E9A23B', '#B8040F'];
