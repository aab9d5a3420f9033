/*
 * Shows a note for three minutes after trackingAt and then takes it away by itself.
 */
import { useEffect, useReducer } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { clock } from '@/platform/clock/clock';

import { isFresh } from '../data/readMemo';
import { usePoSession } from '../data/session';
import { Alert } from './Alert';

const TRACKING_NOTE_MS = 180_000;

/** For a while after a bill of lading went up: the containers are not there at once. */
export function TrackingNote() {
  const t = useT();
  const { trackingAt } = usePoSession();
  const [, redraw] = useReducer((n: number) => n + 1, 0);
  const shows = isFresh(trackingAt, clock.now(), TRACKING_NOTE_MS);
  // The passing of time causes no render, so a timer asks for one, 50 ms after the limit to be
  // clear of it. A new trackingAt replaces the timer, as the value from clock.after serves as the
  // cleanup.
  useEffect(
    () => (shows ? clock.after(trackingAt + TRACKING_NOTE_MS + 50 - clock.now(), redraw) : undefined),
    [shows, trackingAt],
  );
  return shows ? (
    <View style={styles.place}>
      <Alert tone="green" icon="clock" text={t('po.sh_tracking_starting')} />
    </View>
  ) : null;
}

const styles = StyleSheet.create({ place: { paddingHorizontal: 16, paddingVertical: 4 } });
