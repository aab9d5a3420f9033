/*
 * Shows a label, the people who will decide and some lines of text below them, just as the parent
 * passes them in.
 */
import { StyleSheet, View } from 'react-native';

import { FieldLabel } from '@/ui/form/FieldLabel';
import { type RouteNode, RouteNodes } from '@/ui/list/RouteNodes';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  nodes?: readonly RouteNode[];
  /**
   * Null and empty notes are skipped. The text of a line is also its key, so two notes in one list
   * must not be equal.
   */
  notes: readonly (string | null)[];
}

/** At the end of a form: who will decide on it. */
export function Approvers({ label, nodes, notes }: Props) {
  return (
    <View>
      <FieldLabel label={label} />
      <View style={styles.lines}>
        {nodes && nodes.length > 0 && <RouteNodes nodes={nodes} />}
        {notes.filter(Boolean).map((line) => (
          <Text key={line} variant="meta" style={styles.note}>
            {line}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { gap: 6, paddingHorizontal: 2 },
  note: { color: tokens.textColors.secondary },
});
