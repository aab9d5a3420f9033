import { TextPill } from '@/ui/status/TextPill';

import { type CollectTone, PILL_COLORS } from './collectColors';

/** The state of an account, an invoice or a request. */
export function Pill({ tone, text }: { tone: CollectTone; text: string }) {
  const { bg, fg } = PILL_COLORS[tone];
  return <TextPill text={text} fill={bg} ink={fg} variant="meta" weight="semibold" style={START} />;
}

const START = { alignSelf: 'flex-start' } as const;
