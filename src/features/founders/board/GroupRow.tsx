import { StyleSheet, View } from 'react-native';

import { formatNumber } from '@/core/format/numbers';
import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../copy/useBoardCopy';
import type { AlertKind } from '../data/alertKinds';
import { Icon } from '../kit/Icon';
import { IconTile } from '../kit/IconTile';
import { Pill } from '../kit/Pill';
import type { AlertCopy } from './alertCopy';

const GROUP_WORST = 3;

interface Props {
  kind: AlertKind;
  /** Of all its alerts, the worst first. */
  copies: readonly AlertCopy[];
  /** Its alerts stand below it. */
  open: boolean;
  onToggle: () => void;
}

/** Several alerts of one kind. */
export function GroupRow({ kind, copies, open, onToggle }: Props) {
  const { t, r, lang } = useBoardCopy();
  const [worst] = copies;
  const title = t(`founders.alerts_${kind}`);
  const lines = open ? [] : copies.slice(0, GROUP_WORST).map((copy) => r(copy.title));
  return (
    <Press
      accessibilityLabel={joinA11y(title, String(copies.length), ...lines)}
      aria-expanded={open}
      dim={0.8}
      onPress={onToggle}
      style={styles.row}
    >
      {worst && <IconTile icon={worst.icon} tone={worst.tone} />}
      <View style={styles.words}>
        <View style={styles.head}>
          <Text variant="label" style={styles.title}>
            {title}
          </Text>
          {worst && <Pill label={formatNumber(copies.length, lang)} tone={worst.tone} />}
          <View style={open && styles.turned}>
            <Icon name="chevd" size={15} color={tokens.textColors.tertiary} />
          </View>
        </View>
        {lines.map((line, at) => (
          // two batches of one item can have the same words
          // eslint-disable-next-line react/no-array-index-key
          <Text key={at} variant="caption" weight="regular" style={styles.line}>
            {line}
          </Text>
        ))}
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 11,
    minHeight: 54,
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
  words: { flex: 1, minWidth: 0, gap: 2 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, minWidth: 0, fontSize: 13.5, color: tokens.textColors.primary },
  line: { color: tokens.textColors.secondary },
  turned: { transform: [{ rotate: '180deg' }] },
});
