import { Pressable, StyleSheet, View } from 'react-native';

import { PulseCta } from '@/ui/button/PulseCta';
import { chipA11y } from '@/ui/form/chipA11y';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Tile } from '@/ui/list/Tile';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { ShortcutCard } from '../slots';

interface Props {
  visible: boolean;
  title: string;
  sub: string;
  /** The words of the button. */
  replace: string;
  cards: readonly ShortcutCard[];
  selected: number | null;
  onSelect: (index: number) => void;
  onReplace: () => void;
  onClose: () => void;
}

/** Today is full: asks which shortcut makes room. */
export function ReplaceSheet({ visible, title, sub, replace, cards, selected, onSelect, onReplace, onClose }: Props) {
  return (
    <PulseSheet visible={visible} scroll accessibilityLabel={title} onClose={onClose}>
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text variant="meta" style={styles.sub}>
          {sub}
        </Text>
        <View accessibilityRole="radiogroup" accessibilityLabel={title}>
          {cards.map((card, at) => (
            <Pressable
              key={card.key}
              {...chipA11y(card.title, at === selected)}
              onPress={() => onSelect(at)}
              style={rowStyle}
            >
              <Tile tone={card.tone} icon={card.icon} size={34} />
              <Text variant="body" weight="semibold" numberOfLines={2} style={styles.name}>
                {card.title}
              </Text>
              <View style={[styles.mark, at === selected && styles.chosen]}>
                {at === selected && <LeaveIcon name="check" size={14} strokeWidth={2.6} color={textColors.onFill} />}
              </View>
            </Pressable>
          ))}
        </View>
        {selected !== null && <PulseCta label={replace} onPress={onReplace} />}
      </SheetBody>
    </PulseSheet>
  );
}

const { textColors, surfaces, control } = tokens;
const styles = StyleSheet.create({
  title: { color: textColors.primary },
  sub: { color: textColors.secondary },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52 },
  name: { flex: 1, color: textColors.primary },
  mark: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 1.5,
    borderColor: control.ring,
  },
  chosen: { borderColor: surfaces.trust, backgroundColor: surfaces.trust },
});
const rowStyle = pressDim(0.7, styles.row);
