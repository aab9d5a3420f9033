import { useMemo } from 'react';
import { View } from 'react-native';

import { MapFrame } from '@/ui/map/MapFrame';
import { mapPageHtml } from '@/ui/map/mapPageHtml';
import type { MapPin } from '@/ui/map/mapPin';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  /** Another list loads the map anew: hand over the same one while nothing has changed. */
  pins: readonly MapPin[];
  height: number;
  onSelect?: (id: string) => void;
  onError: () => void;
}

/** Pharmacies as coloured pins. */
export function PinMap({ pins, height, onSelect, onError }: Props) {
  const html = useMemo(() => mapPageHtml({ pins, interactive: true }), [pins]);
  return (
    <View style={{ height, overflow: 'hidden', borderRadius: 18, backgroundColor: tokens.surfaces.sunken }}>
      <MapFrame
        html={html}
        onError={onError}
        onMessage={(message) => message.type === 'select' && message.id && onSelect?.(message.id)}
      />
    </View>
  );
}
