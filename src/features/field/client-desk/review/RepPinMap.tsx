import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Point } from '@/core/format/metresBetween';
import { useT } from '@/core/lang/useT';
import { openLink } from '@/platform/links/openLink';
import { getNativeMaps } from '@/platform/maps/getNativeMaps';
import { Press } from '@/ui/button/Press';
import { GX } from '@/ui/looks/glass/gx';
import { coordinateOf, region } from '@/ui/read/team/region';
import { StillMap } from '@/ui/read/team/StillMap';

import { Hint } from '../../kit/captions';
import { look } from '../../kit/look';
import { TextLink } from '../../kit/TextLink';
import { compareMapsUrl } from '../model/compareMapsUrl';

const MARKS = [
  { of: 'pin', color: GX.trust, size: 18, key: 'approval.legendPin' },
  { of: 'rep', color: GX.red, size: 14, key: 'approval.legendRep' },
  { of: 'photo', color: GX.amber, size: 12, key: 'approval.legendPhoto' },
] as const;
const CENTRE = { x: 0.5, y: 0.5 };

/** The pin that is asked for, where the representative stood, and where the photo was taken. */
export function RepPinMap(points: Readonly<Record<(typeof MARKS)[number]['of'], Point | null>>) {
  const t = useT();
  const [hasFailed, setFailed] = useState(false);
  const { rep, pin, photo } = points;
  const [shown, url] = [region([rep, pin, photo], 0.002), compareMapsUrl(pin ?? rep ?? photo)];
  if (!shown || !url) return null;
  const maps = hasFailed ? null : getNativeMaps();
  const marks = MARKS.flatMap((mark) => {
    const point = points[mark.of];
    return point ? Object.assign({ point }, mark) : [];
  });
  const open = () => void openLink(url);
  return (
    <>
      {maps && (
        <Press accessibilityRole="link" accessibilityLabel={t('approval.mapA11y')} onPress={open} style={styles.frame}>
          <StillMap maps={maps} region={shown} onFailed={() => setFailed(true)}>
            {rep && pin && maps.Polyline && (
              <maps.Polyline
                coordinates={[rep, pin].map(coordinateOf)}
                strokeColor={GX.label2}
                strokeWidth={2}
                lineDashPattern={[6, 5]}
              />
            )}
            {marks.map(({ of, point, color, size }) => (
              <maps.Marker key={of} coordinate={coordinateOf(point)} anchor={CENTRE} tracksViewChanges={false}>
                <View style={[styles.dot, styles.ring, { width: size, height: size, backgroundColor: color }]} />
              </maps.Marker>
            ))}
          </StillMap>
        </Press>
      )}
      <View style={look.wrap}>
        {marks.map(({ key, color }) => (
          <View key={key} style={look.line}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <Hint text={t(key)} />
          </View>
        ))}
        {!maps && <TextLink label={t('approval.openMaps')} onPress={open} />}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  frame: { height: 150, overflow: 'hidden', borderRadius: 14 },
  dot: { width: 10, height: 10, borderRadius: 9 },
  ring: { borderWidth: 3, borderColor: '#FFFFFF' },
});
