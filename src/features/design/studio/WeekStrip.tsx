/*
 * Draws one row of equally wide day cells from the records of `weekStripVM`, which has already
 * settled label, value, bar share and link. A cell with a target is a button that hands its path
 * to `onOpen`; the others are plain views. Nothing is kept here, so what is shown depends on the
 * props alone.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { WeekDay } from './designerCardVM';

const { textColors: ink } = tokens;

/** How many requests fall due on each of the coming days. */
export const WeekStrip = ({
  days,
  onOpen,
}: {
  readonly days: readonly WeekDay[];
  readonly onOpen: (target: string) => void;
}) => (
  <View style={{ flexDirection: 'row', gap: 4 }}>
    {days.map(({ key, today, off, label, value, fill, target, a11y }) => {
      // Later entries of a style array win, so the dark fill of today replaces the card surface. A
      // day off that is not today gets neither and stays without a background.
      const style = [styles.day, !off && { backgroundColor: tokens.surfaces.card }, today && styles.today];
      const quiet = today ? ink.onFill : ink.tertiary;
      // The share becomes a whole percentage: 2 of 3 gives 67%, and 0 leaves the track empty.
      const content = (
        <>
          <Text variant="micro" fixed numberOfLines={1} style={{ color: quiet }}>
            {label}
          </Text>
          <Text
            variant={off ? 'micro' : 'heading'}
            fixed
            numberOfLines={1}
            style={{ color: target && !today ? ink.primary : quiet }}
          >
            {value}
          </Text>
          <View style={styles.track}>
            <View
              style={{
                width: `${Math.round(fill * 100)}%`,
                height: 3,
                borderRadius: 2,
                backgroundColor: today ? ink.onFill : tokens.brand.blueMid,
              }}
            />
          </View>
        </>
      );
      return target ? (
        <Press key={key} accessibilityLabel={a11y} dim={0.7} onPress={() => onOpen(target)} style={style}>
          {content}
        </Press>
      ) : (
        <View key={key} accessible style={style}>
          {content}
        </View>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  day: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 2,
    paddingVertical: 8,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: tokens.line.hair,
  },
  today: { backgroundColor: tokens.flat.charcoal, borderColor: tokens.flat.charcoal },
  track: { alignSelf: 'stretch', marginHorizontal: 6 },
});
