import { TextPill } from '@/ui/status/TextPill';

import { type FilledTone, TONES } from './tones';

interface Props {
  label: string | number;
  tone: FilledTone;
  /** It has a cell of its own to fill. */
  alone?: boolean;
}

/** A word or a count that a row ends with. */
export const Pill = ({ label, tone, alone = false }: Props) => (
  <TextPill
    text={String(label)}
    {...TONES[tone]}
    height={21}
    style={{ maxWidth: alone ? '100%' : '50%' }}
    textStyle={LABEL}
  />
);

const LABEL = { fontSize: 11, lineHeight: 15 };
