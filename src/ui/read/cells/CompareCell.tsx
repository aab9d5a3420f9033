import { StyleSheet, View } from 'react-native';

import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface CompareItem {
  readonly title: string;
  readonly figure: string | null;
  readonly unit: string | null;
  readonly delta: { readonly text: string; readonly tone: 'up' | 'down' } | null;
  /** The same figure in the period before. */
  readonly meta: string | null;
  readonly first: boolean;
  readonly last: boolean;
}

/** A figure and how it has changed. */
export function CompareCell({ it: { title, figure, unit, delta, meta } }: { it: CompareItem }) {
  return (
    <View accessible accessibilityLabel={joinA11y(title, figure, unit, delta?.text, meta)} style={styles.cell}>
      <Text variant="body" weight="semibold" style={styles.title}>
        {title}
      </Text>
      <View style={styles.line}>
        <View style={styles.figure}>
          <Figure size={24} color={textColors.primary}>
            {figure ?? ''}
          </Figure>
          {unit ? (
            <Text variant="caption" style={styles.quiet}>
              {unit}
            </Text>
          ) : null}
        </View>
        {delta && (
          <Figure size={16} color={delta.tone === 'up' ? textColors.successInk : textColors.redInk}>
            {delta.text}
          </Figure>
        )}
      </View>
      {meta ? (
        <Text variant="caption" style={styles.quiet}>
          {meta}
        </Text>
      ) : null}
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  cell: { gap: 2, paddingVertical: 13, paddingHorizontal: 16 },
  title: { color: textColors.primary },
  line: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 12 },
  figure: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6 },
  quiet: { color: textColors.secondary },
});
