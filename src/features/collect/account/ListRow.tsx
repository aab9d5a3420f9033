/*
 * A pressable row with an icon tile, a one-line label and a chevron, used for the links and
 * actions in a card.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { tokens } from '@/ui/theme/tokens';

import { Title } from '../kit/captions';
import { Grow } from '../kit/layout';
import { chevrons } from '../kit/MonthHead';
import { useCollect } from '../kit/useCollect';

export function ListRow({
  icon,
  label,
  danger = false,
  onPress,
}: {
  icon: IconName;
  label: string;
  /**
   * Changes colours only; it asks for no confirmation, so the caller's onPress has to lead to one
   * where it is wanted.
   */
  danger?: boolean;
  onPress: () => void;
}) {
  const { ctx } = useCollect();
  // One colour name drives both the icon and the label, so they cannot drift apart.
  const ink = danger ? 'redInk' : 'primary';
  // The label is also given as the accessibility label, so it stays whole there even when the
  // visible text is cut to one line.
  return (
    <Press accessibilityLabel={label} onPress={onPress} dim={0.6} style={styles.row}>
      <View style={[styles.tile, { backgroundColor: danger ? '#FBE3E4' : '#F4F0EA' }]}>
        <PulseIcon name={icon} size={19} color={tokens.textColors[ink]} />
      </View>
      <Grow>
        <Title text={label} ink={ink} lines={1} />
      </Grow>
      <PulseIcon name={chevrons(ctx).on} size={16} color={tokens.textColors.secondary} />
    </Press>
  );
}

/**
 * The minimum height keeps the row at 44 although its tile is only 36 high.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  tile: { width: 36, height: 36, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },
});
