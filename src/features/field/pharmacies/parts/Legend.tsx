/*
 * Draws one chip for each pin colour, which explains the colour and also filters by it. The choice
 * belongs to the parent: chosen comes in, and onPick reports the next one.
 */
import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { Chip } from '@/ui/form/Chip';
import { PIN_COLORS } from '@/ui/map/mapColors';

import { INK_CHIP } from '../../reading/inkChip';
import type { PinState } from '../model/pins';
import { look } from './look';

/**
 * Chips appear in this order. The first part of a pair is compared with chosen and picks the dot's
 * colour from PIN_COLORS; the second is the key of the label's translation.
 */
const ENTRIES = [
  ['ordering', 'field.ordering'],
  ['quiet', 'field.no_order_60_days'],
  ['direct', 'field.buys_elsewhere'],
] as const;

interface Props {
  ctx: ViewContext;
  chosen: PinState | null;
  onPick: (state: PinState | null) => void;
}

/** What the pins' colours mean. A press leaves only the pins of that colour, the next one brings back the others. */
export const Legend = ({ ctx, chosen, onPick }: Props) => (
  <View style={look.wrap}>
    {ENTRIES.map(([state, key]) => (
      <Chip
        key={state}
        accessibilityRole="button"
        label={ctx.t(key)}
        selected={chosen === state}
        skin={INK_CHIP}
        onPress={() => onPick(chosen === state ? null : state)}
        before={<View style={{ width: 9, height: 9, borderRadius: 5, backgroundColor: PIN_COLORS[state] }} />}
      />
    ))}
  </View>
);
