import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { look } from '../../kit/look';

interface Props {
  label: string;
  value: string;
}

/** A figure at the end of its line. */
export const LabelLine = ({ label, value }: Props) => (
  <View accessible accessibilityLabel={joinA11y(label, value)} style={styles.line}>
    <View style={styles.label}>
      <Text variant="meta" numberOfLines={1} style={look.ink}>
        {label}
      </Text>
    </View>
    <Text variant="meta" weight="bold" style={look.ink}>
      {isolate(value)}
    </Text>
  </View>
);

/** A question and its answer, which may take several lines. */
export const ReviewRow = ({ label, value }: Props) => (
  <View accessible accessibilityLabel={joinA11y(label, value)} style={styles.line}>
    <Text variant="caption" style={[look.soft, styles.fixed]}>
      {label}
    </Text>
    <View style={styles.label}>
      <Text variant="meta" weight="semibold" style={look.ink}>
        {value}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 10, paddingVertical: 4 },
  label: { flex: 1, alignItems: 'flex-start', minWidth: 0 },
  fixed: { width: 84 },
});
