import { type ComponentType, use, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useIsLookedAt } from '@/core/feature/useInView';
import { clock } from '@/platform/clock/clock';
import { getVideoModule } from '@/platform/video/getVideoModule';
import type { VideoProps } from '@/platform/video/port';
import { Press } from '@/ui/button/Press';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { ModalSafeArea } from '@/ui/page/ModalSafeArea';
import { FullWindow } from '@/ui/paper/FullWindow';
import { SheetsHidden } from '@/ui/sheet/SheetsHidden';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { TrainingIcon } from '../../kit/TrainingIcon';
import type { VideoLabels } from '../model/cardsVM';
import type { VideoOutcome } from '../model/videoGate';
import { enableVideoAudio } from './enableVideoAudio';

interface Props {
  uri: string;
  /** In seconds. */
  startAt: number;
  durationSec: number | null;
  labels: VideoLabels;
  onClose: (outcome: VideoOutcome) => void;
}

/** A picture that stands still for so long counts as broken, or a dead line would hold the learner for good. */
const STILL_MS = 15_000;
const WHITE = tokens.textColors.onFill;

/** Plays a lesson's video over the whole screen. It has no bar to seek on: the lesson waits for the end. */
export function VideoFullscreen(props: Props) {
  const [Video] = useState(getVideoModule);
  return Video && <Session {...props} Video={Video} />;
}

function Session({ uri, startAt, durationSec, labels, onClose, Video }: Props & { Video: ComponentType<VideoProps> }) {
  const [paused, setPaused] = useState(false);
  const [hasBegun, setHasBegun] = useState(false);
  const [place, setPlace] = useState({ pos: startAt, duration: durationSec ?? 0 });
  const [brokenAt, setBrokenAt] = useState<typeof place | null>(null);
  const failed = brokenAt === place;
  const covered = use(SheetsHidden);
  const isLookedAt = useIsLookedAt();
  // it stays so after the lock or another app: nobody expects a voice from a phone that they have just taken up
  if ((covered || !isLookedAt) && !paused) setPaused(true);

  useEffect(() => void enableVideoAudio(), []);
  const runs = !paused && !failed;
  useEffect(() => (runs ? clock.after(STILL_MS, () => setBrokenAt(place)) : undefined), [runs, place]);

  const close = () => onClose({ ...place, ended: false, failed });
  return (
    <FullWindow label={labels.play} onClose={close}>
      <ModalSafeArea style={styles.screen}>
        <View style={styles.bar}>
          <RoundButton label={labels.close} icon="cross" onPress={close} />
        </View>
        {failed ? (
          <View style={styles.middle}>
            <Text variant="stateTitle" accessibilityRole="alert" style={styles.error}>
              {labels.error}
            </Text>
            <TextButton
              label={labels.retry}
              onPress={() => {
                setPaused(false);
                setHasBegun(false);
                setBrokenAt(null);
              }}
            />
            <TextButton label={labels.continue} onPress={close} />
          </View>
        ) : (
          <View style={styles.video}>
            <Video
              uri={uri}
              startAt={place.pos}
              paused={paused}
              controls={false}
              accessibilityLabel={labels.play}
              onPosition={(pos, duration) => {
                // a phone also tells the place, every second, of a video that has not begun or stands still
                if (pos <= place.pos) return;
                setHasBegun(true);
                setPlace({ pos, duration: duration || (durationSec ?? 0) });
              }}
              onPause={() => setPaused(true)}
              onEnd={() => onClose({ ...place, ended: true, failed: false })}
              onFail={() => setBrokenAt(place)}
            />
            {!hasBegun && !paused && (
              <View accessibilityRole="progressbar" accessibilityLabel={labels.loading} style={styles.loading}>
                <ActivityIndicator size="large" color={WHITE} />
              </View>
            )}
          </View>
        )}
        {!failed && (
          <View style={[styles.bar, styles.foot]}>
            <RoundButton
              label={paused ? labels.resume : labels.pause}
              icon={paused ? 'play' : 'pause'}
              onPress={() => setPaused(!paused)}
            />
          </View>
        )}
      </ModalSafeArea>
    </FullWindow>
  );
}

function RoundButton({
  label,
  icon,
  onPress,
}: {
  label: string;
  icon: 'cross' | 'pause' | 'play';
  onPress: () => void;
}) {
  return (
    <Press dim={0.8} accessibilityLabel={label} onPress={onPress} style={styles.round}>
      {icon === 'play' ? (
        <TrainingIcon name="play" filled size={24} color={WHITE} />
      ) : (
        <PulseIcon name={icon} size={24} color={WHITE} />
      )}
    </Press>
  );
}

function TextButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Press dim={0.8} accessibilityLabel={label} onPress={onPress} style={styles.text}>
      <Text variant="bodyLarge" style={{ color: WHITE, textAlign: 'center' }}>
        {label}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#101114' },
  bar: { flexDirection: 'row', padding: 12 },
  foot: { justifyContent: 'center' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  video: { flex: 1 },
  loading: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  error: { color: WHITE, textAlign: 'center', marginBottom: 8 },
  round: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  text: {
    minWidth: 220,
    minHeight: 48,
    borderRadius: 24,
    paddingHorizontal: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
});
