import { Image } from 'expo-image';
import { Pressable, StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { FeedbackMedia } from './feedbackRules';

interface Props {
  media: readonly FeedbackMedia[];
  disabled: boolean;
  onRemove: (uri: string) => void;
}

const minutes = (seconds: number) => `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;

/** The picked files, each with a button that takes it away. */
export function MediaStrip({ media, disabled, onRemove }: Props) {
  const t = useT();
  return (
    <View style={styles.strip}>
      {media.map(({ kind, uri, duration }, at) => (
        <View key={uri}>
          {kind === 'image' ? (
            <Image source={{ uri }} contentFit="cover" style={styles.thumbnail} />
          ) : (
            <View style={[styles.thumbnail, styles.video]}>
              <LeaveIcon name="play" size={26} color={textColors.onFill} />
              {duration !== null && (
                <Text variant="micro" style={styles.duration}>
                  {minutes(duration)}
                </Text>
              )}
            </View>
          )}
          <RemoveDot
            label={t('feedback.remove_media_a11y', { n: at + 1 })}
            disabled={disabled}
            onPress={() => onRemove(uri)}
          />
        </View>
      ))}
    </View>
  );
}

function RemoveDot({ label, disabled, onPress }: { label: string; disabled: boolean; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={10}
      onPress={onPress}
      style={DOT}
    >
      <LeaveIcon name="cross" size={12} strokeWidth={2.6} color={textColors.onFill} />
    </Pressable>
  );
}

const { textColors, surfaces, flat } = tokens;
const SIZE = 76;
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, paddingTop: 8 },
  thumbnail: { width: SIZE, height: SIZE, borderRadius: 16, backgroundColor: surfaces.sunken },
  video: { alignItems: 'center', justifyContent: 'center', gap: 2, backgroundColor: flat.charcoal },
  duration: { color: textColors.onFill },
  dot: {
    position: 'absolute',
    top: -8,
    start: -8,
    width: 26,
    height: 26,
    borderRadius: 13,
    borderWidth: 2,
    borderColor: surfaces.canvas,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: flat.charcoal,
  },
});
const DOT = pressDim(0.7, styles.dot);
