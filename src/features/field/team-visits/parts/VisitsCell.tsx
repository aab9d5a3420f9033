import { memo, type ReactNode } from 'react';
import { View } from 'react-native';

import { Chips } from '@/ui/read/Chips';
import { Section } from '@/ui/read/Section';
import { FlagListCell } from '@/ui/read/team/FlagListCell';
import { KpiRow } from '@/ui/read/team/KpiRow';
import { PaceCard } from '@/ui/read/team/PaceCard';
import { RepCell } from '@/ui/read/team/RepCell';
import { TeamGroupCell } from '@/ui/read/team/TeamGroupCell';
import { TeamHero } from '@/ui/read/team/TeamHero';
import { VisitCell } from '@/ui/read/team/VisitCell';

import { StateCell } from '../../reading/StateCell';
import type { ChipGroup, VisitsItem } from '../model/visitsItem';

interface Props {
  item: VisitsItem;
  onOpen: (target: string) => void;
  onChip?: (group: ChipGroup, key: string) => void;
  onRetry?: () => void;
}

const spaced = (block: ReactNode) => <View style={{ marginBottom: 10 }}>{block}</View>;

export const VisitsCell = memo(function VisitsCell({ item, onOpen, onChip, onRetry }: Props) {
  switch (item.type) {
    case 'chips':
      return spaced(<Chips chips={item.chips} onSelect={(key) => onChip?.(item.group, key)} />);
    case 'pace':
      return spaced(<PaceCard vm={item.vm} scope={item.scope} />);
    case 'hero':
      return spaced(<TeamHero hero={item.hero} scope={item.scope} />);
    case 'kpis':
      return spaced(<KpiRow tiles={item.tiles} />);
    case 'section':
      return <Section title={item.title} />;
    case 'visit':
      return <VisitCell vm={item.vm} first={item.first} last={item.last} onOpen={onOpen} />;
    case 'rep':
      return <RepCell vm={item.vm} first={item.first} last={item.last} indent={item.indent} onOpen={onOpen} />;
    case 'group':
      return (
        <TeamGroupCell
          vm={item.vm}
          first={item.first}
          last={item.last}
          onToggle={(key, open) => onChip?.(open ? 'open' : 'close', key)}
        />
      );
    case 'flag':
      return <FlagListCell {...item.vm} first={item.first} last={item.last} onOpen={onOpen} />;
    default:
      return <StateCell item={item} onRetry={onRetry} />;
  }
});
