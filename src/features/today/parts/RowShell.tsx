import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  target?: string | null;
  onOpen?: (target: string) => void;
  /** What the row says as a whole. */
  label: string;
  /** Gets the arrow of a row that opens, to put it last. */
  children: (trailing: ReactNode) => ReactNode;
}

/** A row of a card on Today. */
export function RowShell({ target, onOpen, label, children }: Props) {
  const open = target && onOpen ? () => onOpen(target) : undefined;
  return (
    <PressRow accessibilityLabel={label} onPress={open} style={styles.row}>
      {children(open ? <Chevron /> : null)}
    </PressRow>
  );
}

interface WordsProps {
  title: string;
  meta?: string | null;
  metaInk?: string;
  /** Stands below both. */
  children?: ReactNode;
}

/** The middle of a row. */
export const RowWords = ({ title, meta, metaInk = secondary, children }: WordsProps) => (
  <View style={styles.words}>
    <Text variant="body" weight="semibold" numberOfLines={2} style={styles.title}>
      {title}
    </Text>
    {meta ? (
      <Text variant="meta" numberOfLines={2} style={[rtlText, { color: metaInk }]}>
        {meta}
      </Text>
    ) : null}
    {children}
  </View>
);

const { primary, secondary } = tokens.textColors;
const styles = StyleSheet.create({
  row: {
    minHeight: 64,
    paddingVertical: 11,
    paddingHorizontal: 14,
  },
  words: { flex: 1, minWidth: 0 },
  // words in the other language must not turn the line around
  title: { ...rtlText, color: primary },
});
