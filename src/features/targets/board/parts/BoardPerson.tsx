import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { CardSlice } from '@/ui/list/CardSlice';
import { Chevron } from '@/ui/list/Chevron';
import { FoldMark } from '@/ui/read/cells/FoldMark';
import { Hair } from '@/ui/read/cells/Hair';
import { Pressed } from '@/ui/read/cells/Pressed';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { PersonLine } from '../../kit/PersonLine';
import { TargetPill } from '../../kit/TargetPill';
import type { BoardGroup, BoardRow } from '../model/boardRow';

interface Place {
  first: boolean;
  last: boolean;
}

const labelOf = ({ title, meta, value, chip }: BoardRow): string => joinA11y(title, meta, value, chip?.text);

const Content = ({ row, after }: { row: BoardRow; after: ReactNode }) => (
  <PersonLine
    initials={row.initials}
    photo={row.avatar}
    title={row.title}
    meta={row.meta}
    pill={row.chip && <TargetPill {...row.chip} />}
    end={
      <View style={styles.end}>
        {row.value ? (
          <Text variant="body" weight="heavy" style={styles.value}>
            {row.value}
          </Text>
        ) : null}
        {after}
      </View>
    }
  />
);

interface RowProps extends Place {
  row: BoardRow;
  /** It stands under the head of an open group. */
  inGroup: boolean;
  onOpen: (target: string) => void;
}

export const BoardPerson = memo(function BoardPerson({ row, inGroup, first, last, onOpen }: RowProps) {
  return (
    <CardSlice first={first} last={last}>
      <View style={inGroup && [styles.child, last && styles.lastChild]}>
        <Hair show={!first} />
        <Pressed target={row.target} onOpen={onOpen} label={labelOf(row)}>
          {(pressed) => (
            <View style={[styles.row, pressed && styles.pressed]}>
              <Content row={row} after={row.target ? <Chevron /> : null} />
            </View>
          )}
        </Pressed>
      </View>
    </CardSlice>
  );
});

interface GroupProps extends Place {
  group: BoardGroup;
  isOpen: boolean;
  onToggle: (group: BoardGroup) => void;
}

/** The head of a group, which shows and hides those in it. */
export const BoardGroupHead = memo(function BoardGroupHead({ group, isOpen, first, last, onToggle }: GroupProps) {
  const hasRows = group.children.length > 0;
  const content = (
    <View style={styles.row}>
      <Content row={group} after={hasRows ? <FoldMark open={isOpen} /> : null} />
    </View>
  );
  return (
    <CardSlice first={first} last={last}>
      <Hair show={!first} />
      {hasRows ? (
        <Press accessibilityLabel={labelOf(group)} aria-expanded={isOpen} dim={0.7} onPress={() => onToggle(group)}>
          {content}
        </Press>
      ) : (
        content
      )}
    </CardSlice>
  );
});

const { surfaces, textColors } = tokens;
const RADIUS = 22;
const styles = StyleSheet.create({
  row: { minHeight: 62, flexDirection: 'row', alignItems: 'center', paddingVertical: 10, paddingHorizontal: 14 },
  child: { paddingStart: 10, backgroundColor: surfaces.sunken },
  lastChild: { borderBottomStartRadius: RADIUS, borderBottomEndRadius: RADIUS },
  pressed: { opacity: 0.7 },
  end: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  value: { color: textColors.primary, fontVariant: ['tabular-nums'] },
});
