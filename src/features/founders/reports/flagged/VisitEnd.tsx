/*
 * Draws the end of a visit row: the minutes above the distance, either left out when null, with
 * the distance and its pin sharing one colour that turns to danger when far.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from '../../kit/Icon';

interface Props {
  minutes: string | null;
  distance: string | null;
  far: boolean;
}

/** How long a visit took, and how far from the place it was. */
export function VisitEnd({ minutes, distance, far }: Props) {
  const color = far ? textColors.dangerInk : textColors.tertiary;
  return (
    <View style={styles.end}>
      {minutes && (
        <Text variant="caption" weight="bold" style={styles.minutes}>
          {minutes}
        </Text>
      )}
      {distance && (
        <View style={styles.place}>
          <Icon name="pin" size={12} color={color} />
          <Text variant="caption" weight="regular" style={{ color }}>
            {distance}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * May stand below VisitEnd, which reads it only when it renders, after the module has loaded;
 * styles reads it at once and must follow it.
 */
const { textColors } = tokens;
const styles = StyleSheet.create({
  end: { flexShrink: 0, alignItems: 'flex-end', gap: 2 },
  minutes: { color: textColors.warningInk },
  place: { flexDirection: 'row', alignItems: 'center', gap: 3 },
});
