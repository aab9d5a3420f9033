/*
 * Draws a map with its gestures switched off, inside a boundary that reports a failed drawing
 * through onFailed. The children are the markers and lines on the map.
 */
import type { ComponentProps, PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { NativeMaps } from '@/platform/maps/port';

import { MapFailure } from './MapFailure';

interface Props {
  maps: NativeMaps;
  region: NonNullable<ComponentProps<NativeMaps['MapView']>['initialRegion']>;
  onFailed: () => void;
}

/** A map that does not move. It fills its parent, and a press belongs to that parent. */
export const StillMap = ({ maps: { MapView }, region, onFailed, children }: PropsWithChildren<Props>) => (
  <MapFailure onFailed={onFailed}>
    <View style={styles.still}>
      <MapView
        initialRegion={region}
        style={styles.fill}
        liteMode
        toolbarEnabled={false}
        scrollEnabled={false}
        zoomEnabled={false}
        rotateEnabled={false}
        pitchEnabled={false}
      >
        {children}
      </MapView>
    </View>
  </MapFailure>
);

/**
 * With pointerEvents set to none the touches pass by the map and reach the pressable around it;
 * switching off the gestures alone would not ensure that.
 */
const styles = StyleSheet.create({
  still: { flex: 1, pointerEvents: 'none' },
  fill: { flex: 1 },
});
