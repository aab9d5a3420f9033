import { useEffect, useRef, useState } from 'react';
import { Image, StyleSheet } from 'react-native';

import { useIsLookedAt } from '@/core/feature/useInView';
import { useIsLocked } from '@/core/feature/useIsLocked';
import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { camera } from '@/platform/camera/camera';
import { CameraPreview } from '@/platform/camera/CameraPreview';
import type { Shutter } from '@/platform/camera/port';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { SOFT_INK, TONES } from './ink';
import { type SignShot, signShotOf } from './signShot';
import { useCameraWarmup } from './useCameraWarmup';

const QUALITY = 0.7;

interface Props {
  title: string;
  hint?: string;
  /** The photo that the screen has accepted. */
  uri: string | null;
  /** Why the screen cannot go on: no photo yet, or one without a place. */
  error?: string | null;
  onShot: (shot: SignShot) => void;
  /** True from the press until the shot has its place and is handed over: up to ten seconds. */
  onBusy?: (isBusy: boolean) => void;
}

/** Takes the photo of a client's sign inside the app. Not for a sheet: there Android may draw the camera black. */
export function ClinicPhotoCard({ title, hint, uri, error, onShot, onBusy }: Props) {
  const t = useT();
  const shutter = useRef<Shutter>(null);
  const send = useSend();
  const [isOpen, setOpen] = useState(false);
  const [trouble, setTrouble] = useState<'refused' | 'failed' | null>(null);
  const isLocked = useIsLocked();
  const isLive = useIsLookedAt() && isOpen && !isLocked;
  const { ready, onCameraReady } = useCameraWarmup(isLive);

  useEffect(() => onBusy?.(send.busy), [onBusy, send.busy]);

  function close(why: typeof trouble): void {
    setOpen(false);
    setTrouble(why);
  }
  async function open(): Promise<void> {
    const permission = await camera.requestPermission().catch(() => null);
    if (!permission?.granted) return close('refused');
    setTrouble(null);
    setOpen(true);
  }
  async function shoot(): Promise<void> {
    const taken = await send.run(async () => {
      const file = await shutter.current?.shoot(QUALITY).catch(() => null);
      return { shot: file ? await signShotOf(file) : null };
    });
    if (!taken) return;
    close(taken.shot ? null : 'failed');
    if (taken.shot) onShot(taken.shot);
  }

  const problem = trouble ? t(`signPhoto.${trouble}`) : isOpen ? null : error;
  return (
    <GlassCard variant="soft" style={[styles.card, Boolean(problem) && styles.missing]}>
      <Text variant="bodyLarge" weight="bold" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {hint ? (
        <Text variant="caption" style={styles.hint}>
          {hint}
        </Text>
      ) : null}
      {isLive && (
        <CameraPreview ref={shutter} style={styles.picture} onReady={onCameraReady} onError={() => close('failed')} />
      )}
      {!isOpen && uri !== null && <Image source={{ uri }} accessibilityLabel={title} style={styles.picture} />}
      {problem ? (
        <Text variant="caption" weight="semibold" role="alert" style={styles.problem}>
          {problem}
        </Text>
      ) : null}
      {isOpen ? (
        <GlassCta
          icon="camera"
          label={t(send.busy ? 'signPhoto.locating' : ready ? 'signPhoto.shoot' : 'signPhoto.warming')}
          disabled={!ready || send.busy}
          onPress={() => void shoot()}
        />
      ) : (
        <GlassCta
          dark
          icon="camera-outline"
          label={t(uri ? 'signPhoto.retake' : 'signPhoto.open')}
          onPress={() => void open()}
        />
      )}
    </GlassCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, padding: 14 },
  missing: { borderColor: GX.red },
  title: { color: GX.label },
  hint: { color: SOFT_INK },
  picture: { width: '100%', height: 240, overflow: 'hidden', borderRadius: 14, backgroundColor: GX.label },
  problem: { color: TONES.red.fg },
});
