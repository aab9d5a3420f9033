/*
 * Draws any entry of the list by switching on its type, and passes presses on to the handlers of
 * the screen. The larger cells live in their own files, while the weak topics, the head of a
 * person and the button for more rows are drawn here. Entries arrive with finished texts, so
 * nothing is formatted except the joined texts for screen readers.
 */
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { AlertBox } from '@/ui/read/cells/AlertBox';
import { Chips } from '@/ui/read/Chips';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { MoreAction, TeamItem, Topic } from '../model/teamItem';
import { KpiTiles } from './KpiTiles';
import { NudgeBlock } from './NudgeBlock';
import { Avatar, Meta } from './pieces';
import { BarRowCell, NotStartedCell, PersonCell, RowCell } from './rows';

/**
 * Only onOpen is required. The others are optional because not every screen has chips, a longer
 * list or a reminder; a press without its handler does nothing.
 */
export interface TeamHandlers {
  onOpen: (target: string) => void;
  /** A chip or a tab was chosen. */
  onChoose?: (key: string) => void;
  /**
   * Gets both values of the entry as they are: the cursor is null for 'expand' and set for 'page'.
   */
  onMore?: (action: MoreAction, cursor: string | null) => void;
  onNudge?: () => void;
}

/** Draws one entry of a manager's screen. */
export function TeamCell({ item: { key, ...item }, h }: { item: TeamItem; h: TeamHandlers }) {
  // Each case narrows the item to its variant, which is what lets the spreads below fit the props
  // of their cells.
  switch (item.type) {
    case 'section':
      // A section without a title still parts two groups, by a gap of fixed height. This happens
      // for lessons whose course has no title to show.
      return item.title ? <SectionTitle title={item.title} aside={item.aside} /> : <View style={styles.space} />;
    case 'kpis':
      return <KpiTiles tiles={item.tiles} />;
    case 'chips':
    // Chips and tabs look and act the same here; they differ only in the type of their entry.
    case 'tabs':
      return <Chips chips={item.chips} onSelect={(chip) => h.onChoose?.(chip)} />;
    case 'cta':
      return <GhostButton icon="plus" label={item.label} onPress={() => h.onOpen(item.target)} />;
    case 'person':
      return <PersonCell {...item} onOpen={h.onOpen} />;
    case 'row':
      return <RowCell {...item} onOpen={h.onOpen} />;
    case 'bar_row':
      return <BarRowCell {...item} onOpen={h.onOpen} />;
    case 'not_started':
      return <NotStartedCell {...item} onOpen={h.onOpen} />;
    case 'weak':
      return <WeakChips topics={item.topics} />;
    case 'warn':
      return <AlertBox text={item.text} />;
    case 'person_head':
      return <PersonHead {...item} />;
    case 'nudge':
      // Wrapped so that the optional handler is looked up at the time of the press, and the press
      // event is not passed on.
      return <NudgeBlock {...item} onPress={() => h.onNudge?.()} />;
    case 'more':
      return <MoreRow label={item.label} onPress={() => h.onMore?.(item.action, item.cursor)} />;
  }
}

/**
 * Each chip is one element for a screen reader, which hears the topic and its score together.
 * Without a score only the topic is drawn. Chips wrap onto further lines, and a long label shrinks
 * inside its chip.
 */
const WeakChips = ({ topics }: { topics: readonly Topic[] }) => (
  <View style={styles.topics}>
    {topics.map(({ key, label, score }) => (
      <View key={key} accessible accessibilityLabel={joinA11y(label, score)} style={styles.topic}>
        <Text variant="meta" style={[styles.danger, styles.shrink]}>
          {label}
        </Text>
        {score ? (
          <Text variant="caption" weight="heavy" style={styles.danger}>
            {score}
          </Text>
        ) : null}
      </View>
    ))}
  </View>
);

/**
 * The initials are left out of the spoken text, as the name says the same. The name may take two
 * lines, and without a sub line Meta takes no room.
 */
const PersonHead = ({ name, sub, initials }: { name: string; sub: string | null; initials: string }) => (
  <View accessible accessibilityLabel={joinA11y(name, sub)} style={styles.head}>
    <Avatar initials={initials} size={56} />
    <View style={styles.shrink}>
      <Text variant="barTitle" numberOfLines={2} style={styles.name}>
        {name}
      </Text>
      <Meta text={sub} />
    </View>
  </View>
);

/**
 * One button for both kinds of 'more'; which one it is stays with the handler that the caller
 * passes.
 */
const MoreRow = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <PulseCard>
    <PressRow accessibilityLabel={label} dim={0.8} onPress={onPress} style={styles.more}>
      <Text variant="label" weight="semibold" style={styles.moreText}>
        {label}
      </Text>
      <Chevron />
    </PressRow>
  </PulseCard>
);

/**
 * The tokens are read once, when the module loads, so the styles below are fixed from then on.
 */
const { textColors, status } = tokens;
const styles = StyleSheet.create({
  space: { height: 16 },
  topics: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  topic: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    maxWidth: '100%',
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: status.danger.fill,
  },
  danger: { color: status.danger.ink, fontVariant: ['tabular-nums'] },
  shrink: { flexShrink: 1 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingVertical: 4 },
  name: { color: textColors.primary },
  more: { minHeight: 52, paddingVertical: 10, paddingHorizontal: 16 },
  moreText: { flex: 1, color: textColors.blueInk },
});
