/*
 * Draws one titled card of approved requests, with rows that unfold into their history and signed
 * document. It holds no state: which row is open comes in as a key, and a tap only reports the key
 * of its row. That lets several sections on a page share one open row.
 */
import { StyleSheet, View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { DocumentButton } from '@/features/documents/DocumentButton';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Card } from '@/ui/list/Card';
import { PressRow } from '@/ui/list/PressRow';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Timeline } from '@/ui/list/Timeline';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { TeamLine } from '../model/teamVM';

interface Props {
  /**
   * May be missing, as the title and lines of claims are when the employee may not see them.
   */
  title: string | null | undefined;
  lines: readonly TeamLine[] | undefined;
  /** The key of the one line of the page that is open. */
  open: string | null;
  /**
   * Gets the key of the tapped row, whether it was open or closed; the parent decides what
   * follows.
   */
  onToggle: (key: string) => void;
}

/** The requests of one kind. */
export function TeamSection({ title, lines, open, onToggle }: Props) {
  // A section without a title or without lines disappears completely, heading included.
  if (!title || !lines?.length) return null;
  // The number of lines follows the title in brackets, as in "Leave (3)". The dividing line
  // belongs to the top of each row after the first, so a single row has none.
  return (
    <View>
      <SectionTitle title={`${title} ${isolateNumber(`(${lines.length})`)}`} />
      <Card>
        {lines.map((line, at) => (
          <View key={line.key} style={at > 0 && styles.next}>
            <Row row={line} open={line.key === open} onToggle={() => onToggle(line.key)} />
          </View>
        ))}
      </Card>
    </View>
  );
}

interface RowProps {
  row: TeamLine;
  open: boolean;
  onToggle: () => void;
}

/**
 * The accessibility label gives name, title and meta as one text, and `aria-expanded` tells
 * whether the row is open, which the icon shows only to the eye.
 */
function Row({ row, open, onToggle }: RowProps) {
  const { name, title, meta, events, documentId, documentLabel } = row;
  // The body needs an event or a document besides being open; otherwise an open row would add an
  // empty padded box. The button also needs its label, which the model makes whenever there is a
  // document.
  return (
    <>
      <PressRow
        accessibilityLabel={joinA11y(name, title, meta)}
        aria-expanded={open}
        onPress={onToggle}
        style={styles.head}
      >
        <View style={styles.words}>
          <Text variant="body" weight="semibold" style={styles.ink}>
            {name}
          </Text>
          <Text variant="meta" style={styles.quiet}>
            {joined(title, meta)}
          </Text>
        </View>
        <LeaveIcon name={open ? 'cross' : 'eye'} size={20} color={tokens.textColors.secondary} />
      </PressRow>
      {open && (events.length > 0 || documentId) && (
        <View style={styles.body}>
          {events.length > 0 && <Timeline events={events} />}
          {documentId && documentLabel && <DocumentButton id={documentId} label={documentLabel} />}
        </View>
      )}
    </>
  );
}

const { primary, secondary } = tokens.textColors;
const styles = StyleSheet.create({
  next: { borderTopWidth: 1, borderTopColor: tokens.line.hair },
  head: { minHeight: 60, paddingVertical: 10, paddingHorizontal: 14 },
  words: { flex: 1, gap: 2 },
  ink: { color: primary },
  quiet: { color: secondary },
  body: { gap: 14, paddingHorizontal: 14, paddingBottom: 14 },
});
