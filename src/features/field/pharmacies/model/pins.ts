import { pick } from '@/core/format/names';
import { PIN_COLORS } from '@/ui/map/mapColors';
import type { MapPin } from '@/ui/map/mapPin';

import type { PharmacyPoint } from '../data/pharmacyPoints';

export type PinState = 'ordering' | 'quiet' | 'direct';

const stateOf = ({ status, quiet }: PharmacyPoint): PinState => {
  if (status === 'quiet' || status === 'direct') return status;
  return !status && quiet ? 'quiet' : 'ordering';
};

export const pinsOf = (
  points: readonly PharmacyPoint[],
  { lang, state, selected }: { lang: string; state: PinState | null; selected: string | null },
): MapPin[] =>
  points
    .filter((point) => !state || stateOf(point) === state)
    .map((point) => ({
      id: point.pharmacy_id,
      lat: point.lat,
      lng: point.lng,
      title: pick(point.name, lang),
      color: PIN_COLORS[point.pharmacy_id === selected ? 'selected' : stateOf(point)],
    }));
