import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';

import { SheetBody } from '@/ui/pick/SheetBody';
import { PulseCta } from '@/ui/pulse/PulseCta';
import { PulseSheet } from '@/ui/pulse/PulseSheet';
import { KindList } from '@/ui/shared/KindList';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ShortcutSlot } from './slots';

interface Props {
  visible: boolean;
  slots: readonly ShortcutSlot[];
  onReplace: (index: number) => void;
  onClose: () => void;
}

/** Today is full: asks which shortcut makes room. */
export function ReplaceSheet({ visible, slots, onReplace, onClose }: Props) {
  const { t } = useTranslation();
  const [selected, select] = useState<string | null>(null);
  // the next time nothing is chosen yet
  if (!visible && selected !== null) select(null);
  const title = t('shortcuts.replace_title');
  const index = slots.findIndex(({ key }) => key === selected);
  return (
    <PulseSheet visible={visible} scroll accessibilityLabel={title} onClose={onClose}>
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text variant="meta" style={styles.sub}>
          {t('shortcuts.replace_sub')}
        </Text>
        <KindList
          a11yLabel={title}
          rows={slots.flatMap((slot) =>
            slot.kind === 'card' ? [{ value: slot.key, label: slot.card.title, selected: slot.key === selected }] : [],
          )}
          onSelect={select}
        />
        {index >= 0 && <PulseCta label={t('shortcuts.replace')} onPress={() => onReplace(index)} />}
      </SheetBody>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  title: { color: tokens.textColors.primary },
  sub: { color: tokens.textColors.secondary },
});
