import { StyleSheet, View } from 'react-native';

import type { ColorPair } from '@/ui/chart/chartColors';
import { TargetBar } from '@/ui/chart/TargetBar';
import { Track } from '@/ui/chart/Track';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { RankBlock, RankRow } from '../model/previewParts';
import { PreviewLink } from './PreviewLink';

interface Props {
  block: RankBlock;
  /** Of the bars that show a share. */
  fill: ColorPair;
  onOpen: (target: string) => void;
}

/** The brands or regions that sold most, and the way to all of them. */
export function Ranks({ block: { title, all, allTarget, rows }, fill, onOpen }: Props) {
  return (
    <View>
      <View style={styles.line}>
        <Text variant="label" weight="bold" accessibilityRole="header" style={styles.name}>
          {title}
        </Text>
        {all && allTarget && <PreviewLink label={all} a11y={joinA11y(title, all)} onPress={() => onOpen(allTarget)} />}
      </View>
      {rows.map((row, at) => (
        <View
          key={row.key}
          accessible
          accessibilityLabel={joinA11y(row.name, row.sub, row.value, row.meta)}
          style={[styles.row, at > 0 && styles.next]}
        >
          <View style={styles.line}>
            <Text variant="label" numberOfLines={1} style={styles.name}>
              {row.name}
              {row.sub && <Text variant="caption" style={styles.quiet}>{` · ${row.sub}`}</Text>}
            </Text>
            <Figure size={14} weight="bold" color={textColors.primary}>
              {row.value}
            </Figure>
          </View>
          {row.meta && (
            <Text variant="caption" numberOfLines={1} style={styles.quiet}>
              {row.meta}
            </Text>
          )}
          <RowBar row={row} fill={fill} />
        </View>
      ))}
    </View>
  );
}

function RowBar({ row, fill }: { row: RankRow; fill: ColorPair }) {
  if (row.bar === null) return null;
  return row.bar ? <TargetBar bar={row.bar} marginTop={4} /> : <Track height={6} fill={row.fill} color={fill} />;
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 10 },
  name: { flex: 1, color: textColors.primary },
  quiet: { color: textColors.secondary },
  row: { gap: 4, paddingVertical: 10 },
  next: { borderTopWidth: 1, borderTopColor: tokens.line.hair },
});
