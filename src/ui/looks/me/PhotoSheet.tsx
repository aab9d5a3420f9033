import { Pressable, StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { BusyLine } from './BusyLine';
import type { PhotoChoice } from './photoChoice';

interface Props {
  visible: boolean;
  title: string;
  choices: readonly { readonly key: PhotoChoice; readonly label: string }[];
  cancel?: string | null;
  busy?: string | null;
  /** Says that a photo needs a connection; the choices are off meanwhile. */
  offline?: string | null;
  onPick: (choice: PhotoChoice) => void;
  onClose: () => void;
}

const ICONS = { camera: 'camera', library: 'image', remove: 'trash' } as const;

/** What to do about the profile photo. It stays open while the photo is taken and sent. */
export function PhotoSheet({ visible, title, choices, cancel, busy, offline, onPick, onClose }: Props) {
  return (
    <PulseSheet visible={visible} onClose={onClose} accessibilityLabel={title}>
      <View style={styles.column}>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {offline ? (
          <Text variant="para" style={styles.offline}>
            {offline}
          </Text>
        ) : null}
        {busy ? (
          <BusyLine text={busy} />
        ) : (
          <>
            <View>
              {choices.map(({ key, label }, at) => {
                const color = key === 'remove' ? textColors.redInk : textColors.primary;
                return (
                  <Pressable
                    key={key}
                    accessibilityRole="button"
                    accessibilityLabel={label}
                    disabled={Boolean(offline)}
                    onPress={() => onPick(key)}
                    style={pressDim(0.7, [styles.row, at > 0 && styles.next, Boolean(offline) && styles.off])}
                  >
                    <LeaveIcon name={ICONS[key]} size={22} color={color} />
                    <Text variant="body" weight="semibold" style={{ flex: 1, color }}>
                      {label}
                    </Text>
                  </Pressable>
                );
              })}
            </View>
            {cancel ? <GhostButton label={cancel} onPress={onClose} /> : null}
          </>
        )}
      </View>
    </PulseSheet>
  );
}

const { textColors, line } = tokens;
const styles = StyleSheet.create({
  column: { gap: 12, paddingTop: 8, paddingBottom: 12, paddingHorizontal: 20 },
  title: { color: textColors.primary },
  offline: { color: textColors.secondary },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 56, paddingVertical: 8 },
  next: { borderTopWidth: 1, borderTopColor: line.hair },
  off: { opacity: 0.45 },
});
