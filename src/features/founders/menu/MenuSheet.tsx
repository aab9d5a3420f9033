/*
 * Draws the held row's title and its possible actions in a bottom sheet. It decides nothing
 * itself: a press goes up as the whole `MenuAction`, and the owner chooses when to run it and when
 * to close. Visibility and both closing callbacks pass straight on to `PulseSheet`.
 */
import { StyleSheet, View } from 'react-native';

import { stripIsolates } from '@/core/format/bidi';
import { mirrorChevron } from '@/core/format/direction';
import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { hairline } from '../kit/FoundersList';
import { Icon } from '../kit/Icon';
import type { LongPressItem, MenuAction } from './menuActions';

interface Props {
  visible: boolean;
  item: LongPressItem;
  /**
   * Drawn in the given order; the keys have to be unique, and the key "copy" is the one that can
   * change its look.
   */
  actions: readonly MenuAction[];
  /**
   * Turns the copy row into a check mark with "Copied" for as long as it is true.
   */
  copied: boolean;
  onPress: (action: MenuAction) => void;
  onClose: () => void;
  onClosed: () => void;
}

/** What can be done with a row. */
export function MenuSheet({ item: { title, sub }, actions, copied, onPress, ...sheet }: Props) {
  const t = useT();
  const header = (
    <View style={styles.header}>
      <Text variant="sheetTitle" accessibilityRole="header" numberOfLines={2} style={styles.ink}>
        {title}
      </Text>
      {sub ? (
        <Text variant="caption" weight="regular" numberOfLines={2} style={styles.sub}>
          {sub}
        </Text>
      ) : null}
    </View>
  );
  // The order of the props of `ActionRow` matters: the check mark has to come after the action's
  // own icon and label, and `onPress` after the spread, or a press would run the action directly
  // and skip the owner. The title loses its direction marks only in the accessibility label.
  return (
    <PulseSheet {...sheet} scroll accessibilityLabel={stripIsolates(title)} header={header}>
      <SheetBody>
        <View style={styles.card}>
          {actions.map((action, at) => (
            <ActionRow
              {...action}
              key={action.key}
              {...(action.key === 'copy' && copied && { icon: 'check', label: t('founders.lp_copied') })}
              isFirst={at === 0}
              onPress={() => onPress(action)}
            />
          ))}
        </View>
      </SheetBody>
    </PulseSheet>
  );
}

/**
 * A disabled row stays in its place, faded and without a press. The hairline belongs to the top of
 * a row, so the first one goes without.
 */
function ActionRow({ icon, label, danger, disabled, isFirst, onPress }: MenuAction & { isFirst: boolean }) {
  const color = danger ? tokens.textColors.dangerInk : tokens.textColors.primary;
  // Only the chevron points somewhere, so it alone is passed through `mirrorChevron` for
  // right-to-left layouts; other icons stay as they are.
  const glyph = icon === 'chevronRight' ? mirrorChevron<IconName>('chevronRight', 'chevronLeft') : icon;
  return (
    <Press
      accessibilityLabel={label}
      disabled={disabled}
      dim={0.8}
      onPress={onPress}
      style={[styles.row, !isFirst && hairline, disabled && styles.off]}
    >
      <Icon name={glyph} size={18} color={color} />
      <Text variant="label" style={[styles.label, { color }]}>
        {label}
      </Text>
    </Press>
  );
}

const { textColors, line } = tokens;
/**
 * `overflow: 'hidden'` cuts the rows off at the card's rounded corners.
 */
const styles = StyleSheet.create({
  header: { gap: 2 },
  ink: { color: textColors.primary },
  sub: { color: textColors.secondary },
  card: { overflow: 'hidden', borderWidth: 1, borderColor: line.hair, borderRadius: 16 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 50,
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
  off: { opacity: 0.55 },
  label: { flex: 1 },
});
