import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { lettersApart } from '@/ui/people/lettersApart';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  initials: string;
  name: string;
  meta?: string | null;
  /** Such as a button that takes the person away. */
  trailing?: ReactNode;
  /** `trailing` cannot be used now. */
  dim?: boolean;
}

/** Somebody in a list of a few. The row itself is not pressed. */
export function PersonRow({ initials, name, meta, trailing, dim = false }: Props) {
  return (
    <View style={styles.row}>
      <View {...hidden()} style={styles.circle}>
        <Text fixed variant="label" weight="semibold" style={styles.initials}>
          {lettersApart(initials)}
        </Text>
      </View>
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        {meta ? (
          <Text variant="meta" numberOfLines={2} style={styles.meta}>
            {meta}
          </Text>
        ) : null}
      </View>
      {trailing ? <View style={dim && styles.dim}>{trailing}</View> : null}
    </View>
  );
}

const { textColors, brand } = tokens;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
  circle: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: brand.stone,
  },
  initials: { color: textColors.onFill },
  words: { flex: 1, minWidth: 0 },
  name: { color: textColors.primary },
  meta: { color: textColors.secondary },
  dim: { opacity: 0.45 },
});
