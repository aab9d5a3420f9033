import { StyleSheet, View } from 'react-native';

import { Photo } from '@/platform/photo/Photo';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import { MEDIA_FACE } from '../media/mediaFace';
import { VideoCard } from '../media/VideoCard';
import type { CardMedia } from '../model/cardsVM';
import { PlayerIcon } from './PlayerIcon';

const WHITE = tokens.textColors.onFill;

export function MediaBlock({ media, cardId }: { media: CardMedia; cardId: string }) {
  if (media.kind === 'image' && media.uri) {
    return <Photo uri={media.uri} fadeMs={200} style={{ width: '100%', aspectRatio: media.aspect ?? 1.4 }} />;
  }
  const placeholder = <MediaPlaceholder media={media} />;
  return media.kind === 'video' ? <VideoCard media={media} cardId={cardId} fallback={placeholder} /> : placeholder;
}

/** In the place of media that cannot be shown. */
function MediaPlaceholder({ media }: { media: CardMedia }) {
  const isVideo = media.kind === 'video';
  return (
    <View style={styles.placeholder}>
      <GradientFill angle={150} stops={MEDIA_FACE} />
      <PlayerIcon name={isVideo ? 'play' : 'image'} size={64} color={WHITE} fill={isVideo ? WHITE : undefined} />
      {isVideo && media.duration && (
        <View style={styles.chip}>
          <PlayerIcon name="play" size={12} color={WHITE} fill={WHITE} />
          <Text variant="caption" weight="semibold" style={{ color: WHITE }}>
            {media.duration}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  placeholder: { height: 220, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  chip: {
    position: 'absolute',
    bottom: 14,
    end: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    borderRadius: 10,
    paddingHorizontal: 9,
    paddingVertical: 4,
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
});
