import { createContext, type ReactElement, use, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getVideoModule } from '@/platform/video/getVideoModule';
import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import { TrainingIcon } from '../../kit/TrainingIcon';
import type { VideoMedia } from '../model/cardsVM';
import { isPlayableVideo, type VideoGate } from '../model/videoGate';
import { MEDIA_FACE } from './mediaFace';

export interface VideoActions {
  watched(cardId: string): boolean;
  gate(cardId: string): VideoGate;
  /** Over the whole screen. */
  open(cardId: string): void;
}
export const VideoActionsContext = createContext<VideoActions | null>(null);

interface Props {
  media: VideoMedia;
  cardId: string;
  /** When it cannot be played. */
  fallback: ReactElement;
}

const WHITE = tokens.textColors.onFill;

export function VideoCard({ media, cardId, fallback }: Props) {
  const actions = use(VideoActionsContext);
  const [hasPlayer] = useState(() => getVideoModule() !== null);
  if (!actions || !isPlayableVideo(media, hasPlayer)) return fallback;
  const { again, resume, play } = media.labels;
  const label = actions.watched(cardId) ? again : actions.gate(cardId) === 'resume' ? resume : play;
  const caption = label === play ? (media.duration ?? play) : label;
  return (
    <Press dim={0.8} accessibilityLabel={label} onPress={() => actions.open(cardId)} style={styles.card}>
      <GradientFill angle={150} stops={MEDIA_FACE} />
      <View style={styles.disc}>
        <TrainingIcon name="play" filled size={40} color={WHITE} />
      </View>
      <View style={styles.chip} aria-hidden>
        <Text variant="caption" weight="semibold" style={{ color: WHITE }}>
          {caption}
        </Text>
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  card: { height: 220, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  disc: {
    width: 72,
    height: 72,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  chip: {
    position: 'absolute',
    bottom: 14,
    end: 14,
    borderRadius: 10,
    paddingHorizontal: 10,
    paddingVertical: 4,
    backgroundColor: 'rgba(0,0,0,0.35)',
  },
});
