/*
 * Draws one cell of the documents list, choosing the look by the cell's type. It keeps no state:
 * texts, tones and positions come ready in the cell, and taps go back through the callbacks.
 * Neighbouring row cells together look like one card, because each draws only its own slice of it.
 * Opening a document, sending a new one and following a message's target share the same callback
 * with a target string.
 */
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { Press } from '@/ui/button/Press';
import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { CardSlice } from '@/ui/list/CardSlice';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { SummaryHero } from '@/ui/list/SummaryHero';
import { MessageCard } from '@/ui/looks/collect/MessageCard';
import { FreshLine } from '@/ui/status/FreshLine';
import { Pill } from '@/ui/status/Pill';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { DocumentsCell, Filter, RowVM } from '../model/documentsVM';

interface Props {
  cell: DocumentsCell;
  onOpen: (target: string) => void;
  onFilter: (filter: Filter) => void;
  onRefresh: () => void;
  /**
   * Gets the byte count of the banner that was tapped, so the consent is given for that amount.
   */
  onMobileData: (bytes: number) => void;
}

/**
 * The switch has no default: a new type of cell needs its own case here, or nothing is drawn for
 * it.
 */
export function DocumentsCellView({ cell, onOpen, onFilter, onRefresh, onMobileData }: Props) {
  switch (cell.type) {
    case 'hero':
      return <SummaryHero tone="stone" {...cell.hero} />;
    case 'filters':
      return (
        <View style={styles.spaced}>
          <FlatChipRow chips={cell.chips} onSelect={onFilter} />
        </View>
      );
    // The banner itself is not pressable, only the text inside it. Its style keeps a minimum
    // height of 44 so that the short label remains easy to hit.
    case 'banner':
      return (
        <View style={styles.spaced}>
          <StatusBanner variant="offline" text={cell.text}>
            <Press dim={0.6} onPress={() => onMobileData(cell.bytes)} style={styles.action}>
              <Text variant="label" weight="bold" style={styles.actionText}>
                {cell.action}
              </Text>
            </Press>
          </StatusBanner>
        </View>
      );
    case 'stamp':
      // Only the warn tone gets the alert icon; any other tone shows the check.
      return (
        <View style={styles.stamp}>
          <FreshLine icon={cell.tone === 'warn' ? 'alert' : 'check'} tone={cell.tone} text={cell.text} />
        </View>
      );
    case 'title':
      return <SectionTitle title={cell.text} />;
    case 'row':
      // The gap above belongs to the first row of a card, and only if its key starts with "u:".
      // Later rows get no gap, since it would split the card, and draw a divider on top instead. A
      // card of three rows thus has two dividers, and a card of one has none.
      return (
        <View style={cell.first && cell.key.startsWith('u:') && styles.spaced}>
          <CardSlice first={cell.first} last={cell.last}>
            {!cell.first && <Divider />}
            <DocumentRow row={cell.row} onOpen={onOpen} />
          </CardSlice>
        </View>
      );
    case 'send':
      return (
        <View style={styles.send}>
          <GhostButton icon="plus" label={cell.label} onPress={() => onOpen(cell.target)} />
        </View>
      );
    case 'state':
      // A message with a target leads there; without one its action reads the list again.
      return <MessageCard {...cell.message} onAction={() => (cell.target ? onOpen(cell.target) : onRefresh())} />;
  }
}

/**
 * Pill and progress are taken out of the row before the rest is spread, as they are drawn here in
 * their own way. metaLines comes after the spread and so overrides a value from the row. The
 * pill's label is also passed as extra text for screen readers. Progress is a fraction: 0.426
 * fills 43% of the track, 0 still shows an empty track, and only null leaves the track out.
 */
const DocumentRow = ({ row: { pill, progress, ...row }, onOpen }: { row: RowVM; onOpen: Props['onOpen'] }) => (
  <Row
    {...row}
    metaLines={0}
    trailing={pill && <Pill pill={pill} />}
    a11yExtra={pill?.label}
    onOpen={onOpen}
    below={
      progress !== null && (
        <View style={styles.track}>
          <View style={[styles.fill, { width: `${Math.round(progress * 100)}%` }]} />
        </View>
      )
    }
  />
);

const styles = StyleSheet.create({
  spaced: { paddingTop: 12 },
  stamp: { paddingVertical: 8 },
  send: { paddingVertical: 20 },
  action: { minHeight: 44, justifyContent: 'center' },
  actionText: { color: tokens.textColors.blueInk },
  track: { height: 4, marginTop: 6, borderRadius: 2, backgroundColor: tokens.tint.track },
  fill: { height: 4, borderRadius: 2, backgroundColor: tokens.brand.trust },
});
