/*
 * Draws initials in a small stone-coloured circle that stands beside the written name. The letters
 * pass through `lettersApart` first, so callers hand over plain initials.
 */
import { StyleSheet, View } from 'react-native';

import { lettersApart } from '@/ui/people/lettersApart';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';

import { TONES } from './tones';

/** A person beside their name. */
export const Avatar = ({ initials }: { initials: string }) => (
  <View {...hidden()} style={styles.circle}>
    <Text fixed variant="caption" weight="bold" style={styles.initials}>
      {lettersApart(initials)}
    </Text>
  </View>
);

/**
 * The radius is half of the 30 points, which makes it a circle; `flexShrink: 0` keeps it round
 * when a long name presses on it.
 */
const styles = StyleSheet.create({
  circle: {
    flexShrink: 0,
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: TONES.stone.fill,
  },
  initials: { fontSize: 11, lineHeight: 15, textAlign: 'center', color: TONES.stone.ink },
});
