import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { SearchBox } from '@/ui/form/SearchBox';
import { Segmented } from '@/ui/form/Segmented';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { StateCell } from '../../reading/StateCell';
import type { Resolving } from '../data/useResolve';
import type { DayReportItem } from '../model/dayItems';
import type { TeamTab } from '../model/teamTabs';
import { AttentionCard } from './AttentionCard';
import { Caption } from './Caption';
import { look } from './look';
import { DailySaleCell, TeamCustomerCell, TeamNoteCell } from './tabCells';
import { TeamPersonCard } from './TeamPersonCard';
import { TilesStrip } from './TilesStrip';
import { GapRow, TimelineCall } from './TimelineCall';

interface DayHandlers {
  readonly onOpen: (target: string) => void;
  readonly onRetry: () => void;
  readonly onMore: () => void;
  readonly onResolve?: (id: string) => unknown;
  readonly states: ReadonlyMap<string, Resolving>;
  // these are the team's
  readonly query?: string;
  readonly onQuery?: (text: string) => void;
  readonly onTab?: (tab: TeamTab) => void;
}

export const DayCell = memo(function DayCell({ item, h }: { item: DayReportItem; h: DayHandlers }) {
  const { onOpen } = h;
  switch (item.type) {
    case 'tiles':
      return <TilesStrip tiles={item.tiles} />;
    case 'section':
      return <SectionTitle title={item.text} />;
    case 'calm':
    case 'note':
      return <Caption style={[styles.line, item.type === 'calm' && styles.calm]}>{item.text}</Caption>;
    case 'dayHeading':
      return (
        <Text variant="label" weight="semibold" style={[look.ink, styles.line]}>
          {item.text}
        </Text>
      );
    case 'attention':
      return <AttentionCard vm={item.vm} state={h.states.get(item.vm.id)} onOpen={onOpen} onResolve={h.onResolve} />;
    case 'more':
      return (
        <Press hitSlop={6} dim={0.6} onPress={h.onMore} style={styles.line}>
          <Caption weight="semibold" style={styles.link}>
            {item.text}
          </Caption>
        </Press>
      );
    case 'tabs':
      return (
        <View style={styles.control}>
          <Segmented segments={item.segments} onSelect={(tab) => h.onTab?.(tab)} />
        </View>
      );
    case 'search':
      return (
        <View style={styles.control}>
          <SearchBox
            value={h.query ?? ''}
            onChange={(text) => h.onQuery?.(text)}
            placeholder={item.placeholder}
            clearLabel={item.clear}
          />
        </View>
      );
    case 'teamPerson':
      return <TeamPersonCard vm={item.vm} onOpen={onOpen} />;
    case 'teamNote':
      return <TeamNoteCell vm={item.vm} onOpen={onOpen} />;
    case 'customer':
      return <TeamCustomerCell vm={item.vm} first={item.first} last={item.last} onOpen={onOpen} />;
    case 'sale':
      return <DailySaleCell vm={item.vm} first={item.first} last={item.last} onOpen={onOpen} />;
    case 'timeline':
      return <TimelineCall item={item} onOpen={onOpen} />;
    case 'gap':
      return <GapRow label={item.text} />;
    default:
      return <StateCell item={item} onRetry={h.onRetry} />;
  }
});

const styles = StyleSheet.create({
  line: { paddingVertical: 10, paddingHorizontal: 4 },
  calm: { color: tokens.textColors.successInk },
  link: { color: tokens.textColors.blueInk },
  control: { marginBottom: 10 },
});
