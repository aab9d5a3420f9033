import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { LinkButton } from '@/ui/button/LinkButton';
import { Chevron } from '@/ui/list/Chevron';
import { PulseCard } from '@/ui/list/PulseCard';
import { Row } from '@/ui/list/Row';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { DayStat, HrDayVM, StatSheet } from '../model/hrDayVM';

type Open = (target: string) => void;

/** The company today in two numbers, with the people behind them. */
export function HrDay({ vm: { stats }, onOpen }: { vm: HrDayVM; onOpen: Open }) {
  const [shown, show] = useState<DayStat['key'] | null>(null);
  const hide = () => show(null);
  return (
    <PulseCard style={styles.card}>
      {stats.map((stat, at) => (
        <View key={stat.key} style={[styles.half, at > 0 && styles.second]}>
          <Stat stat={stat} onShow={() => show(stat.key)} />
          {stat.sheet && <People sheet={stat.sheet} visible={shown === stat.key} onClose={hide} onOpen={onOpen} />}
        </View>
      ))}
    </PulseCard>
  );
}

function Stat({ stat: { label, value, sub, sheet }, onShow }: { stat: DayStat; onShow: () => void }) {
  const spoken = joinA11y(label, String(value), sub);
  const words = (
    <>
      <View style={styles.head}>
        <Text variant="meta" style={styles.label}>
          {label}
        </Text>
        {sheet && <Chevron />}
      </View>
      <Text variant="figure" style={styles.ink}>
        {value}
      </Text>
      <Text variant="caption" weight="regular" style={styles.quiet}>
        {sub}
      </Text>
    </>
  );
  if (!sheet) {
    return (
      <View accessible accessibilityLabel={spoken} style={styles.stat}>
        {words}
      </View>
    );
  }
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={spoken} onPress={onShow} style={pressed}>
      {words}
    </Pressable>
  );
}

interface PeopleProps {
  sheet: StatSheet;
  visible: boolean;
  onClose: () => void;
  onOpen: Open;
}

function People({ sheet: { title, rows, empty, more }, visible, onClose, onOpen }: PeopleProps) {
  function open(target: string) {
    onClose();
    onOpen(target);
  }
  return (
    <PulseSheet visible={visible} onClose={onClose} accessibilityLabel={title} scroll>
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
          {title}
        </Text>
        {rows.length === 0 && (
          <Text variant="para" style={styles.quiet}>
            {empty}
          </Text>
        )}
        <View style={styles.rows}>
          {rows.map(({ key, ...row }) => (
            <Row key={key} {...row} tile="stone" icon="person" onOpen={open} />
          ))}
        </View>
        {more && <LinkButton label={more.label} onPress={() => open(more.target)} />}
      </SheetBody>
    </PulseSheet>
  );
}

const { textColors, line } = tokens;
const stat = { paddingVertical: 14, paddingHorizontal: 16 } as const;
const pressed = pressDim(0.6, stat);
const styles = StyleSheet.create({
  card: { flexDirection: 'row' },
  half: { flex: 1, minWidth: 0 },
  second: { borderStartWidth: 1, borderStartColor: line.hair },
  stat,
  head: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { flex: 1, color: textColors.secondary },
  ink: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  rows: { marginHorizontal: -14 },
});
