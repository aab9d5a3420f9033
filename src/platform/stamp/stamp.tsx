import { useEffect, useRef } from 'react';
import { Image, PixelRatio, StyleSheet, Text, View } from 'react-native';
import type * as ViewShot from 'react-native-view-shot';
import { create } from 'zustand';

import { appState } from '../app-state/appState';
import { wholeJpeg } from '../files/wholeJpeg';
import { BAND, LABEL, LINE_HEIGHT, type Stamp, STAMPED, type StampLine, type StampLines } from './port';

const GIVE_UP_MS = 6000;

/** In pixels. */
interface Size {
  readonly width: number;
  readonly height: number;
  readonly quality: number;
}

interface Job {
  readonly id: number;
  readonly uri: string;
  readonly size: Size;
  /** Null for the picture alone. */
  readonly lines: StampLines | null;
  /** Null: it failed. Only the first call counts. */
  settle(file: string | null): void;
}

const useJobs = create<readonly Job[]>(() => []);
let count = 0;

/** A view of 1080 by 1440 points would take 56 MB on a dense screen. */
const points = (pixels: number) => pixels / PixelRatio.get();
const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve));

function line({ text, fontFamily, size, gap = 0, opacity, letterSpacing = 0 }: StampLine) {
  const sizes = { fontSize: points(size), lineHeight: points(size * LINE_HEIGHT), marginTop: points(gap) };
  const style = { ...sizes, fontFamily, opacity, letterSpacing: points(letterSpacing), color: '#FFFFFF' };
  return (
    <Text key={text} allowFontScaling={false} numberOfLines={1} style={style}>
      {text}
    </Text>
  );
}

function Picture({ uri, size, lines, settle }: Job) {
  const view = useRef<View>(null);
  useEffect(() => {
    const giveUp = () => setTimeout(() => settle(null), GIVE_UP_MS);
    let timer = giveUp();
    // nothing is drawn while the app is left, and the time would be over as soon as it is back
    const stop = appState.subscribe((status) => {
      if (status !== 'active') return;
      clearTimeout(timer);
      timer = giveUp();
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [settle]);

  async function capture(): Promise<void> {
    await nextFrame();
    await nextFrame();
    try {
      const { captureRef } = require('react-native-view-shot') as typeof ViewShot;
      settle(await wholeJpeg(await captureRef(view, { ...size, format: 'jpg', result: 'tmpfile' })));
    } catch {
      settle(null);
    }
  }

  return (
    <View
      ref={view}
      collapsable={false}
      style={[
        styles.picture,
        { width: points(size.width), height: points(size.height), direction: lines?.rtl ? 'rtl' : 'ltr' },
      ]}
    >
      <Image
        source={{ uri }}
        fadeDuration={0} // two frames would catch it half transparent
        resizeMode="cover"
        style={StyleSheet.absoluteFill}
        onLoad={() => void capture()}
        onError={() => settle(null)}
      />
      {lines && (
        <>
          <View style={styles.label}>{lines.label.map(line)}</View>
          <View style={styles.band}>{lines.band.map(line)}</View>
        </>
      )}
    </View>
  );
}

function Host() {
  const job = useJobs(([first]) => first);
  return job ? (
    <View importantForAccessibility="no-hide-descendants" style={styles.away}>
      <Picture key={job.id} {...job} />
    </View>
  ) : null;
}

/** A new JPEG of the picture, on white where it is transparent. */
export const draw = (uri: string, size: Size, lines: StampLines | null = null): Promise<string> =>
  new Promise((resolve, reject) => {
    const id = ++count;
    function settle(file: string | null): void {
      useJobs.setState((jobs) => jobs.filter((job) => job.id !== id), true);
      if (file) resolve(file);
      else reject(new Error('stamp_failed'));
    }
    useJobs.setState((jobs) => [...jobs, { id, uri, size, lines, settle }], true);
  });

export const stamp: Stamp = { Host, draw: (uri, lines) => draw(uri, STAMPED, lines) };

const styles = StyleSheet.create({
  away: { position: 'absolute', top: -10_000, start: -10_000, pointerEvents: 'none' },
  picture: { justifyContent: 'space-between', backgroundColor: '#FFFFFF' },
  label: {
    alignSelf: 'flex-start',
    margin: points(LABEL.margin),
    paddingHorizontal: points(LABEL.padX),
    paddingVertical: points(LABEL.padY),
    borderRadius: points(LABEL.radius),
    backgroundColor: LABEL.fill,
  },
  band: {
    alignItems: 'flex-start',
    paddingHorizontal: points(BAND.padX),
    paddingVertical: points(BAND.padY),
    backgroundColor: BAND.fill,
  },
});
