/*
 * Draws the label of an expiry band as a pill, with background and ink looked up by the band.
 */
import { BAND_CHIP } from '@/ui/chart/chartColors';
import { TextPill } from '@/ui/status/TextPill';

import type { Band } from '../../batchVM';

export const BandChip = ({ text, band }: { text: string; band: Band }) => (
  <TextPill
    text={text}
    height={24}
    weight="semibold"
    fill={BAND_CHIP[band].bg}
    ink={BAND_CHIP[band].ink}
    style={{ alignSelf: 'flex-start' }}
  />
);
