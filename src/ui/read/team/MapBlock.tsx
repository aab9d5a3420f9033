/*
 * Shows where a visit began and where the client is, as a still map with a legend, or as words
 * alone. A region is worked out from the two points; without one, or after a failed drawing, the
 * map is dropped and the legend spells the places out. A press on the still map mounts MapScreen
 * over the page until it asks to be closed.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { getNativeMaps } from '@/platform/maps/getNativeMaps';
import type { NativeMaps } from '@/platform/maps/port';
import { joinA11y } from '@/ui/text/joinA11y';

import { MapLegend } from './MapLegend';
import { MapScreen } from './MapScreen';
import { Pins } from './Pins';
import { region, type VisitMap } from './region';
import { StillMap } from './StillMap';

interface Props {
  vm: VisitMap;
  /** Null tells the places in words. */
  maps?: NativeMaps | null;
}

/** Whether a visit took place where the client is. A press on the still map opens one that moves. */
export function MapBlock({ vm, maps = getNativeMaps() }: Props) {
  // Nothing sets this back, so a failed map stays away until the block is mounted anew.
  const [hasFailed, setFailed] = useState(false);
  const [isOpen, setOpen] = useState(false);
  const { start, client, lines } = vm;
  const shown = region([start, client], 0.0015);
  // One null here removes the still map and the opened one together, and switches the legend to
  // words.
  const map = hasFailed || !shown ? null : maps;
  return (
    <View style={styles.block}>
      {map && shown && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={joinA11y(...lines.map(({ label }) => label))}
          onPress={() => setOpen(true)}
          style={styles.preview}
        >
          <StillMap maps={map} region={shown} onFailed={() => setFailed(true)}>
            <Pins maps={map} start={start} client={client} />
          </StillMap>
        </Pressable>
      )}
      <MapLegend lines={lines} inWords={!map} />
      {map && isOpen && <MapScreen vm={vm} maps={map} onClose={() => setOpen(false)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 10 },
  preview: { height: 170, overflow: 'hidden', borderRadius: 22 },
});
