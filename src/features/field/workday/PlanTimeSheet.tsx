import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { timePicker } from '@/platform/time-picker/timePicker';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { GX } from '@/ui/looks/glass/gx';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';

import { clock, firstVisitTime, todayAt } from './visitTimes';

interface Props {
  /** Of the client. Null closes the sheet. */
  name: string | null;
  /** The client's time, in epoch milliseconds. */
  current: number | null;
  /** Null removes the time. */
  onSave: (at: number | null) => void;
  onClose: () => void;
}

/** Where a visit of today's plan gets its time. A client without one goes straight to the phone's clock. */
export function PlanTimeSheet({ name, current, onSave, onClose }: Props) {
  const t = useT();
  const isOpen = name !== null;
  // the sheet keeps its words while it slides away
  const [shown, setShown] = useState({ name, current });
  if (isOpen && (shown.name !== name || shown.current !== current)) setShown({ name, current });

  async function pick(): Promise<void> {
    const time = await timePicker.pick(firstVisitTime(current));
    if (time) onSave(todayAt(time));
    else if (current === null) onClose();
  }
  const opened = useEffectEvent(() => current === null && void pick());
  useEffect(() => {
    if (isOpen) opened();
  }, [isOpen]);

  return (
    <PulseSheet visible={isOpen} onClose={onClose} accessibilityLabel={t('myDay.visitTime.title')}>
      <View style={styles.body}>
        <Text variant="title" accessibilityRole="header" style={styles.ink}>
          {t('myDay.visitTime.title')}
        </Text>
        <Text variant="bodyLarge" numberOfLines={1} style={[styles.ink, styles.name]}>
          {isolate(shown.name ?? '')}
        </Text>
        {shown.current !== null && (
          <Text variant="bodyLarge" style={styles.time}>
            {t('myDay.visitTime.current', { time: isolate(clock(shown.current)) })}
          </Text>
        )}
        <Text variant="body" className="text-ink-muted">
          {t('myDay.visitTime.hint')}
        </Text>
        <View style={styles.buttons}>
          {shown.current === null ? (
            <GlassCta dark label={t('common.cancel')} onPress={onClose} style={styles.button} />
          ) : (
            <GlassCta dark label={t('myDay.visitTime.remove')} onPress={() => onSave(null)} style={styles.button} />
          )}
          <GlassCta label={t('myDay.visitTime.change')} onPress={() => void pick()} style={styles.button} />
        </View>
      </View>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: 6, paddingHorizontal: 20, paddingBottom: 8 },
  ink: { color: GX.label },
  name: { alignSelf: 'flex-start' }, // also a name in the other script
  time: { color: GX.trust },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 12 },
  button: { flex: 1, paddingHorizontal: 10 },
});
