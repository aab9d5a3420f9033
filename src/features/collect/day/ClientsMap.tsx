import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { dmy } from '@/core/format/days';
import type { Point } from '@/core/format/metresBetween';
import { getNativeMaps } from '@/platform/maps/getNativeMaps';
import { fmt } from '@/ui/looks/collect/collectText';
import { Text } from '@/ui/text/Text';

import type { AccountRow } from '../data/accountReads';
import { Meta } from '../kit/captions';
import { useCollect } from '../kit/useCollect';
import { collectAccountPath } from '../links';
import { PIN_COLOR, pinTone, shortIqd } from './collectorHome';

const BAGHDAD = { lat: 33.315, lng: 44.366 };
const SPAN = 0.08;

export function ClientsMap({ rows, pos }: { rows: readonly AccountRow[]; pos: Point | null }) {
  const { t, nav } = useCollect();
  // a pin that is watched for changes is drawn anew at every frame
  const [isDrawn, setDrawn] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setDrawn(true), 1000);
    return () => clearTimeout(timer);
  }, []);
  const maps = getNativeMaps();
  if (!maps) return <Meta text={t('collect.day_map_none')} />;
  const { MapView, Marker } = maps;
  const located = rows.flatMap((row) =>
    row.lat === null || row.lng === null ? [] : [{ row, lat: row.lat, lng: row.lng }],
  );
  const centre = pos ?? located[0] ?? BAGHDAD;
  return (
    <>
      <View style={styles.frame}>
        <MapView
          showsUserLocation
          style={StyleSheet.absoluteFill}
          initialRegion={{ latitude: centre.lat, longitude: centre.lng, latitudeDelta: SPAN, longitudeDelta: SPAN }}
        >
          {located.map(({ row, lat, lng }) => (
            <Marker
              key={row.cust_acc}
              coordinate={{ latitude: lat, longitude: lng }}
              title={row.name}
              description={`${fmt(row.open_iqd)} · ${dmy(row.oldest_date)}`}
              tracksViewChanges={!isDrawn}
              onCalloutPress={() => nav.open(collectAccountPath(row.cust_acc))}
            >
              <View style={[styles.tag, { backgroundColor: PIN_COLOR[pinTone(row.oldest_days)] }]}>
                <Text fixed variant="caption" weight="bold" style={styles.amount}>
                  {shortIqd(row.open_iqd)}
                </Text>
              </View>
            </Marker>
          ))}
        </MapView>
      </View>
      <Meta text={t('collect.day_map_legend', { n: rows.length - located.length })} />
    </>
  );
}

const styles = StyleSheet.create({
  frame: { height: 440, borderRadius: 20, overflow: 'hidden' },
  tag: { paddingHorizontal: 6, paddingVertical: 2, borderRadius: 8 },
  amount: { color: '#FFFFFF' },
});
