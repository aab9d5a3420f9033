import { View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { Card } from '@/ui/list/Card';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { NavCell } from '@/ui/read/cells/NavCell';
import { Note } from '@/ui/status/Note';
import { NoteLine } from '@/ui/status/NoteLine';

import type { BoardItem } from '../model/boardItems';
import type { BoardGroup } from '../model/boardRow';
import type { ActionId } from '../model/boardVM';
import { ActionRow } from './ActionRow';
import { BoardGroupHead, BoardPerson } from './BoardPerson';
import { TotalCard } from './TotalCard';

export interface BoardHandlers {
  readonly open: (target: string) => void;
  readonly review: () => void;
  readonly toggle: (group: BoardGroup) => void;
  readonly act: (id: ActionId) => void;
}

/** One item of the board's list. */
export function BoardCell({ item: { key, ...item }, on }: { item: BoardItem; on: BoardHandlers }) {
  switch (item.type) {
    case 'total':
      return <TotalCard {...item.total} />;
    case 'pending':
      return (
        <View style={{ gap: 8, marginTop: 10 }}>
          <Note tone="warning" text={item.pending.text} />
          <GhostButton label={item.pending.action} onPress={on.review} />
        </View>
      );
    case 'actions':
      return <ActionRow actions={item.actions} onAction={on.act} />;
    case 'ways':
      return (
        <View style={{ marginTop: 10 }}>
          <Card>
            {item.ways.map((way, at) => (
              <NavCell key={way.key} row={way} first={at === 0} onOpen={on.open} />
            ))}
          </Card>
        </View>
      );
    case 'title':
      return <SectionTitle title={item.text} />;
    case 'line':
      return (
        <View style={{ paddingBottom: 8 }}>
          <NoteLine text={item.text} />
        </View>
      );
    case 'group':
      return <BoardGroupHead {...item} onToggle={on.toggle} />;
    case 'row':
      return <BoardPerson {...item} onOpen={on.open} />;
  }
}
