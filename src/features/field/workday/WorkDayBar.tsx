import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { clock } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GX } from '@/ui/looks/glass/gx';
import { LiveDot } from '@/ui/looks/glass/LiveDot';
import { Text } from '@/ui/text/Text';

import { TONES } from '../kit/ink';
import { BarButton } from './parts/BarButton';
import { UnmetChecks } from './parts/UnmetChecks';
import { useWorkDayControl } from './parts/useWorkDayControl';

/** Starts and ends the work day. It takes a whole line: what keeps the day from starting opens below it. */
export function WorkDayBar({ variant }: { variant: 'pill' | 'card' }) {
  const t = useT();
  const endTitle = variant === 'card' ? 'workDay.endTitle' : 'workDay.switch.confirmTitle';
  const { day, unmet, isBusy, toggle, fix } = useWorkDayControl(endTitle);
  // until the server has answered, a day may be open on another phone
  const idle = day === null ? 'workDay.none' : 'workDay.title';
  return (
    <GlassCard style={styles[variant]} radius={variant === 'pill' ? 28 : undefined}>
      <View style={styles.row}>
        {day && <LiveDot size={9} />}
        <View style={styles.state} aria-live="polite">
          <Text variant="body" weight="semibold" style={styles.ink}>
            {day ? t('workDay.since', { time: isolate(clock(day.started_at)) }) : t(idle)}
          </Text>
          {day?.pending_sync && (
            <Text variant="caption" style={styles.unsent}>
              {t('workDay.unsent')}
            </Text>
          )}
        </View>
        <BarButton red={!day} busy={isBusy} label={t(day ? 'workDay.end' : 'workDay.start')} onPress={toggle} />
      </View>
      {unmet.length > 0 && <UnmetChecks unmet={unmet} onFix={(key) => void fix(key)} />}
    </GlassCard>
  );
}

const styles = StyleSheet.create({
  pill: { gap: 8, padding: 6, paddingStart: 16 },
  card: { gap: 12, padding: 16 },
  // with large text the button goes below
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  state: { flexGrow: 1, flexShrink: 1, flexBasis: 90 },
  ink: { color: GX.label },
  unsent: { color: TONES.amber.fg },
});
