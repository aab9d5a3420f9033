import { Pressable, StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ReviewVM } from '../model/reviewVM';

interface Props {
  vm: Pick<ReviewVM, 'files' | 'fileError'>;
  onOpen?: (fileId: string, label: string) => void;
}

/** What was sent along with a request. */
export function Files({ vm: { files, fileError }, onOpen }: Props) {
  if (files.length === 0 || !onOpen) return null;
  return (
    <View style={styles.column}>
      {files.map(({ key, fileId, label }) => (
        <Pressable
          key={key}
          accessibilityRole="button"
          accessibilityLabel={label}
          onPress={() => onOpen(fileId, label)}
          style={({ pressed }) => (pressed ? styles.pressed : styles.file)}
        >
          <LeaveIcon name="doc" color={textColors.secondary} />
          <Text variant="body" weight="semibold" style={styles.label}>
            {label}
          </Text>
          <LeaveIcon name="eye" color={textColors.tertiary} />
        </Pressable>
      ))}
      {fileError ? (
        <Text variant="meta" accessibilityRole="alert" style={styles.error}>
          {fileError}
        </Text>
      ) : null}
    </View>
  );
}

const { textColors, surfaces, line } = tokens;
const file = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 10,
  minHeight: 48,
  paddingVertical: 8,
  paddingHorizontal: 14,
  borderRadius: 16,
  borderWidth: 1,
  borderColor: line.hair,
  backgroundColor: surfaces.canvas,
} as const;
const styles = StyleSheet.create({
  column: { gap: 8 },
  file,
  pressed: { ...file, backgroundColor: surfaces.sunken },
  label: { flex: 1, color: textColors.primary },
  error: { color: textColors.redInk },
});
