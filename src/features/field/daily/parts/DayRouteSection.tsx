import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import type { ViewContext } from '@/core/format/viewContext';
import { PulseCard } from '@/ui/list/PulseCard';
import { ROUTE_COLORS } from '@/ui/map/mapColors';
import { MapFrame } from '@/ui/map/MapFrame';
import { mapPageHtml } from '@/ui/map/mapPageHtml';
import { Disc } from '@/ui/read/cells/Disc';
import { EmptyState } from '@/ui/read/EmptyState';
import { SectionError } from '@/ui/read/SectionError';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { DayRoute } from '../data/dayRoute';
import { routeMapPage, routeVM } from '../model/routeVM';
import { Caption } from './Caption';
import { look } from './look';

/** A day's route on the map, and its stops in words: those stay when the map fails. */
export function DayRouteSection({ ctx, route }: { ctx: ViewContext; route: DayRoute }) {
  const [failed, setFailed] = useState<DayRoute | null>(null);
  // the same text each minute, so the map is not loaded anew
  const html = useMemo(() => mapPageHtml(routeMapPage(ctx, route)), [ctx, route]);
  const vm = routeVM(ctx, route);
  if (!vm)
    return (
      <EmptyState icon="cal" tone="stone" title={ctx.t('field.rt_empty_title')} body={ctx.t('field.rt_empty_body')} />
    );
  return (
    <View style={styles.section}>
      {vm.hasPins &&
        (failed === route ? (
          <SectionError
            title={ctx.t('field.rt_map_failed_title')}
            body={ctx.t('field.rt_map_failed_body')}
            retry={ctx.t('today.retry')}
            onRetry={() => setFailed(null)}
          />
        ) : (
          <View style={styles.map}>
            <MapFrame html={html} onError={() => setFailed(route)} />
          </View>
        ))}
      <Text variant="label" weight="semibold" style={look.ink}>
        {vm.summary}
      </Text>
      <Caption>{vm.note}</Caption>
      <PulseCard style={styles.legend}>
        <Caption>{vm.legend.length === 0 && ctx.t('field.rt_no_calls')}</Caption>
        {vm.legend.map(({ key, n, name, flagged, noLocation, time }) => (
          <View key={key} style={look.line}>
            <Disc
              text={n}
              size={26}
              fill={flagged ? ROUTE_COLORS.flagged : brand.red}
              ink={flagged ? textColors.primary : textColors.onFill}
            />
            <View style={look.column}>
              <Text variant="label" weight="semibold" numberOfLines={2} style={[look.ink, rtlText]}>
                {name}
              </Text>
              <Caption>{noLocation}</Caption>
            </View>
            <Caption weight="semibold">{time}</Caption>
          </View>
        ))}
      </PulseCard>
    </View>
  );
}

const { brand, textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  section: { gap: 8 },
  map: { height: 320, overflow: 'hidden', borderRadius: 16, backgroundColor: surfaces.sunken },
  legend: { gap: 12, padding: 14 },
});
