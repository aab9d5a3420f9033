import { TextPill } from '@/ui/status/TextPill';
import { tokens } from '@/ui/theme/tokens';

/** A change against an earlier time, and whether it is a good one. */
export interface ChangeFigure {
  readonly text: string;
  readonly tone?: 'up' | 'down' | null;
}

const GOOD = { fill: '#E2F0E8', ink: tokens.textColors.successInk } as const;
const BAD = { fill: '#FBE6E6', ink: tokens.textColors.redInk } as const;

export function DeltaPill({ d, size = 'md' }: { d: ChangeFigure; size?: 'md' | 'sm' }) {
  return <TextPill text={d.text} height={size === 'sm' ? 22 : 26} {...(d.tone === 'up' ? GOOD : BAD)} />;
}
