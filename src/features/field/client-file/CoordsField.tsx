import { useT } from '@/core/lang/useT';
import { isLatLng, type LatLng, parseCoordsInput } from '@/ui/looks/glass/coords';

import { Err } from '../kit/captions';
import { LabelledInput } from '../kit/LabelledInput';

export function placeIn(text: string): LatLng | null {
  const place = parseCoordsInput(text);
  return isLatLng(place) ? place : null;
}

/** A place as two numbers or a map link; `placeIn` reads it. */
export function CoordsField({ text, onText }: { text: string; onText: (text: string) => void }) {
  const t = useT();
  const place = parseCoordsInput(text);
  return (
    <>
      <LabelledInput inside label={t('ownerFix.coords')} value={text} onChangeText={onText} autoCapitalize="none" />
      <Err text={!isLatLng(place) && place.error !== 'empty' && t(`ownerFix.coords_${place.error}`)} />
    </>
  );
}
