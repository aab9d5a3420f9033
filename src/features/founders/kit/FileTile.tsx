/*
 * Draws a small coloured tile that names a file's format. The colours and words sit in one table,
 * and the type of the prop is taken from its keys, so the two cannot drift apart.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const FORMATS = {
  xlsx: { fill: '#1B6443', label: 'XLSX' },
  pptx: { fill: '#B8460F', label: 'PPTX' },
  pdf: { fill: '#A8030E', label: 'PDF' },
  other: { fill: '#6B6B72', label: 'FILE' },
} as const;
/**
 * A new entry in the table widens this type by itself.
 */
export type FileFormat = keyof typeof FORMATS;

export function FileTile({ format }: { format: FileFormat }) {
  // There is no fallback for an unknown key: callers map formats that are not in the table to
  // `other` before they get here.
  const { fill, label } = FORMATS[format];
  return (
    <View {...hidden()} style={[styles.tile, { backgroundColor: fill }]}>
      <Text fixed variant="caption" weight="bold" style={styles.label}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    flexShrink: 0,
    width: 38,
    height: 44,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingBottom: 6,
    borderRadius: 8,
  },
  label: { fontSize: 9.5, lineHeight: 12, color: tokens.textColors.onFill },
});
