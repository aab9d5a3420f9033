/*
 * Draws a title with an optional second line under it, each cut after two lines, to fill the space
 * between the outer parts of a row.
 */
import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  /**
   * Null, missing or empty leaves out the second line altogether.
   */
  meta?: string | null;
  /**
   * Strikes the title through but leaves `meta` readable.
   */
  struck?: boolean;
}

/** The middle of a row. */
export const RowText = ({ title, meta, struck = false }: Props) => (
  <View style={styles.words}>
    <Text variant="body" weight="semibold" numberOfLines={2} style={[styles.title, struck && styles.struck]}>
      {title}
    </Text>
    {meta ? (
      <Text variant="meta" numberOfLines={2} style={styles.meta}>
        {meta}
      </Text>
    ) : null}
  </View>
);

const styles = StyleSheet.create({
  words: { flex: 1, minWidth: 0 },
  // words in the other language must not turn the line around
  title: { ...rtlText, color: tokens.textColors.primary },
  meta: { ...rtlText, color: tokens.textColors.secondary },
  struck: { textDecorationLine: 'line-through' },
});
