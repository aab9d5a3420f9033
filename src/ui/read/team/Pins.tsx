/*
 * Draws the contents of a visit's map: a dashed line between the two places, a disc for the client
 * and a pin for the start. Either point may be null, and its marker is then left out.
 */
import { StyleSheet, View } from 'react-native';

import type { NativeMaps } from '@/platform/maps/port';
import { tokens } from '@/ui/theme/tokens';

import { coordinateOf, type Point } from './region';

interface Props {
  maps: NativeMaps;
  start: Point | null;
  client: Point | null;
}

/** Where a visit began, where the client is, and the way between them. */
export function Pins({ maps: { Marker, Polyline }, start, client }: Props) {
  // The line needs both points and a maps object that offers Polyline. The start has the higher
  // zIndex, so its pin stays above the disc when the places coincide.
  return (
    <>
      {start && client && Polyline && (
        <Polyline
          coordinates={[coordinateOf(client), coordinateOf(start)]}
          strokeColor={brand.trust}
          strokeWidth={3}
          lineDashPattern={DASHES}
        />
      )}
      {client && (
        <Marker coordinate={coordinateOf(client)} anchor={MIDDLE} zIndex={1} tracksViewChanges={false}>
          <View style={styles.disc} />
        </Marker>
      )}
      {start && <Marker coordinate={coordinateOf(start)} pinColor={brand.red} zIndex={2} />}
    </>
  );
}

const { brand } = tokens;
const DASHES = [6, 5];
/**
 * Puts the centre of the disc, not its edge, on the coordinate.
 */
const MIDDLE = { x: 0.5, y: 0.5 };
const styles = StyleSheet.create({
  disc: {
    width: 22,
    height: 22,
    borderWidth: 3,
    borderRadius: 11,
    borderColor: '#FFFFFF',
    backgroundColor: brand.trust,
  },
});
