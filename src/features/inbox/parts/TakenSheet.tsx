import { StyleSheet, View } from 'react-native';

import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { FactDetails, TakenRowVM } from '../model/fact';

interface Props {
  vm: FactDetails;
  visible: boolean;
  onClose: () => void;
  onClosed: () => void;
}

/** What lies behind a fact, such as the leave that was taken in a month. */
export function TakenSheet({ vm: { title, rows }, ...sheet }: Props) {
  return (
    <PulseSheet {...sheet} scroll accessibilityLabel={title}>
      <View style={styles.sheet}>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {rows.map((row, at) => (
          <TakenRow key={row.key} row={row} first={at === 0} />
        ))}
      </View>
    </PulseSheet>
  );
}

function TakenRow({ row: { kind, dates, days, description }, first }: { row: TakenRowVM; first: boolean }) {
  return (
    <View accessible accessibilityLabel={joinA11y(kind, dates, days, description)} style={first ? null : styles.next}>
      <View style={styles.line}>
        <Text variant="body" weight="semibold" style={styles.kind}>
          {kind}
        </Text>
        {days ? (
          <Text variant="meta" style={styles.quiet}>
            {days}
          </Text>
        ) : null}
      </View>
      {dates ? (
        <Text variant="meta" style={styles.quiet}>
          {dates}
        </Text>
      ) : null}
      {description ? (
        <Text variant="meta" style={styles.title}>
          {description}
        </Text>
      ) : null}
    </View>
  );
}

const { primary, secondary } = tokens.textColors;
const styles = StyleSheet.create({
  sheet: { gap: 12, paddingTop: 8, paddingBottom: 12, paddingHorizontal: 20 },
  title: { color: primary },
  next: { paddingTop: 12, borderTopWidth: 1, borderTopColor: tokens.line.hair },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 12 },
  kind: { flex: 1, color: primary },
  quiet: { color: secondary },
});
