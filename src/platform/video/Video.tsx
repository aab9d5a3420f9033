import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import type { VideoProps } from './port';

/** Fills its parent, and plays as soon as it is there. */
export function Video({ uri, poster, accessibilityLabel, startAt = 0, paused, controls = true, ...on }: VideoProps) {
  const [isDrawn, setDrawn] = useState(false);
  const player = useVideoPlayer(uri, (fresh) => {
    fresh.timeUpdateEventInterval = 1;
    if (startAt > 0) fresh.currentTime = startAt;
  });
  useEffect(() => (paused ? player.pause() : player.play()), [player, paused]);
  useEventListener(player, 'timeUpdate', ({ currentTime }) => {
    const length = player.duration > 0 ? player.duration : 0;
    on.onPosition?.(currentTime, length);
    if (length > 0) on.onProgress?.(currentTime / length);
  });
  useEventListener(player, 'playToEnd', () => {
    on.onProgress?.(1);
    on.onEnd?.();
  });
  useEventListener(player, 'playingChange', () => {
    // one that waits for the network, or is over, has another status
    if (!player.playing && player.status === 'readyToPlay') on.onPause?.();
  });
  useEventListener(player, 'statusChange', ({ status }) => {
    if (status === 'error') on.onFail();
  });
  return (
    <View style={{ flex: 1 }}>
      <VideoView
        player={player}
        accessibilityLabel={accessibilityLabel}
        contentFit="contain"
        nativeControls={controls}
        onFirstFrameRender={() => setDrawn(true)}
        style={StyleSheet.absoluteFill}
      />
      {poster && !isDrawn ? (
        <Image source={{ uri: poster }} resizeMode="contain" style={StyleSheet.absoluteFill} />
      ) : null}
    </View>
  );
}
