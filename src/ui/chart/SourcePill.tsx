import { TextPill } from '@/ui/status/TextPill';
import { PILL } from '@/ui/theme/tones';

export interface TargetSource {
  readonly text: string;
  readonly tone: 'amber' | 'stone';
}

const CENTRED = { alignSelf: 'center' } as const;

/** Tells where a target comes from, or that there is none. */
export function SourcePill({ text, tone }: TargetSource) {
  return (
    <TextPill text={text} lines={4} weight="medium" {...(tone === 'amber' ? PILL.amber : PILL.stone)} style={CENTRED} />
  );
}
