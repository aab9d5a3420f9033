import { StyleSheet, View } from 'react-native';

import { LinkButton } from '@/ui/button/LinkButton';
import { TargetBar } from '@/ui/chart/TargetBar';
import { CardSlice } from '@/ui/list/CardSlice';
import { PressRow } from '@/ui/list/PressRow';
import { Disc } from '@/ui/read/cells/Disc';
import { Hair } from '@/ui/read/cells/Hair';
import { rankDisc } from '@/ui/read/cells/RankCell';
import { SmallPill } from '@/ui/read/cells/SmallPill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { SubLine } from '../../bi/SubLine';
import type { RepDetailRow } from '../model/repDetailRows';
import { Delta } from './Delta';

interface Props {
  row: RepDetailRow;
  first: boolean;
  last: boolean;
  open: boolean;
  onToggle: (key: string) => void;
  onArea: (areaKey: string) => void;
  onPharmacy: (pharmacyKey: string, title: string) => void;
  pharmacyLabel: string;
}

/** A pharmacy, a product or an order, which unfolds; or an area, which leads to its pharmacies. */
export function DetailRowCell({ row, first, last, open, onToggle, onArea, onPharmacy, pharmacyLabel }: Props) {
  const {
    key,
    rank,
    title,
    badge,
    stats,
    value,
    sub,
    delta,
    bar,
    struck,
    lines = [],
    more,
    pharmacyKey,
    areaKey,
  } = row;
  return (
    <CardSlice first={first} last={last}>
      <Hair show={!first} />
      <PressRow
        accessibilityLabel={joinA11y(title, badge?.text, stats, value, sub, delta?.text)}
        aria-expanded={areaKey ? undefined : open}
        onPress={() => (areaKey ? onArea(areaKey) : onToggle(key))}
        style={styles.row}
      >
        {rank ? <Disc text={rank} size={26} fill={rankDisc(rank).fill} ink={textColors.secondary} /> : null}
        <View style={styles.texts}>
          <View style={styles.head}>
            <Text variant="label" weight="semibold" style={[styles.title, struck && styles.struck]}>
              {title}
            </Text>
            {badge && <SmallPill {...badge} />}
          </View>
          <Text variant="caption" style={styles.quiet}>
            {stats}
          </Text>
          {bar && <TargetBar bar={bar} marginTop={4} />}
        </View>
        <View style={styles.end}>
          <Text variant="label" weight="bold" style={[styles.title, struck && styles.struck]}>
            {value}
          </Text>
          {sub ? (
            <Text variant="micro" style={styles.quiet}>
              {sub}
            </Text>
          ) : null}
          <Delta d={delta} />
        </View>
      </PressRow>
      {open && (
        <View style={styles.opened}>
          {lines.map((line) => (
            <View key={line.key} style={styles.line}>
              <Text variant="caption" style={[styles.name, line.struck && styles.struck]}>
                {line.title}
              </Text>
              <Text variant="caption" weight="semibold" style={[styles.title, line.struck && styles.struck]}>
                {line.value}
              </Text>
            </View>
          ))}
          <SubLine text={more} />
          {pharmacyKey ? (
            <LinkButton small label={pharmacyLabel} onPress={() => onPharmacy(pharmacyKey, title)} />
          ) : null}
        </View>
      )}
    </CardSlice>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 56,
    paddingVertical: 11,
    paddingHorizontal: 14,
  },
  texts: { flex: 1, gap: 2 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  title: { flexShrink: 1, color: textColors.primary },
  struck: { textDecorationLine: 'line-through', color: textColors.secondary },
  quiet: { color: textColors.secondary },
  end: { alignItems: 'flex-end' },
  opened: { paddingHorizontal: 14, paddingBottom: 8 },
  line: { flexDirection: 'row', gap: 10, paddingVertical: 7, borderTopWidth: 1, borderTopColor: tokens.line.hair },
  name: { flex: 1, color: textColors.primary },
});
