import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PressRow } from '@/ui/list/PressRow';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { PulseSheet } from './PulseSheet';
import { SheetBody } from './SheetBody';

export interface SheetChoice<Key extends string> {
  readonly key: Key;
  readonly icon: IconName;
  readonly label: string;
}

interface Props<Key extends string> {
  visible: boolean;
  title?: string;
  choices: readonly SheetChoice<Key>[];
  /** The sheet stays until its owner hides it. */
  onChoose: (key: Key) => void;
  onClose: () => void;
  onClosed?: () => void;
}

/** A short list of things to do. */
export function ChooserSheet<Key extends string>({ visible, title, choices, onChoose, ...sheet }: Props<Key>) {
  return (
    <PulseSheet visible={visible} accessibilityLabel={title} {...sheet}>
      <SheetBody>
        {title ? (
          <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
            {title}
          </Text>
        ) : null}
        <View>
          {choices.map(({ key, icon, label }, at) => (
            <PressRow
              key={key}
              accessibilityLabel={label}
              onPress={() => onChoose(key)}
              style={[styles.row, at > 0 && styles.next]}
            >
              <LeaveIcon name={icon} size={22} color={tokens.textColors.blueInk} />
              <Text variant="body" weight="semibold" style={[styles.ink, styles.label]}>
                {label}
              </Text>
            </PressRow>
          ))}
        </View>
      </SheetBody>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  ink: { color: tokens.textColors.primary },
  label: { flex: 1 },
  row: { gap: 14, minHeight: 56, paddingVertical: 8 },
  next: { borderTopWidth: 1, borderTopColor: tokens.line.hair },
});
