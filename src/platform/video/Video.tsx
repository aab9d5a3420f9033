import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import type { VideoProps } from './port';

/** Fills its parent, and plays as soon as it is there. */
export function Video({ uri, poster, accessibilityLabel, onProgress, onFail }: VideoProps) {
  const [isDrawn, setDrawn] = useState(false);
  const player = useVideoPlayer(uri, (fresh) => {
    fresh.timeUpdateEventInterval = 1;
    fresh.play();
  });
  useEventListener(player, 'timeUpdate', ({ currentTime }) => {
    if (player.duration > 0) onProgress(currentTime / player.duration);
  });
  useEventListener(player, 'playToEnd', () => onProgress(1));
  useEventListener(player, 'statusChange', ({ status }) => {
    if (status === 'error') onFail();
  });
  return (
    <View style={{ flex: 1 }}>
      <VideoView
        player={player}
        accessibilityLabel={accessibilityLabel}
        contentFit="contain"
        onFirstFrameRender={() => setDrawn(true)}
        style={StyleSheet.absoluteFill}
      />
      {!isDrawn && <Image source={{ uri: poster }} resizeMode="contain" style={StyleSheet.absoluteFill} />}
    </View>
  );
}
