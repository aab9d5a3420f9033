import { View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { Pills } from '@/ui/read/cells/Pills';
import { RowEnd } from '@/ui/read/cells/RowEnd';
import { RowSlice } from '@/ui/read/cells/RowSlice';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CommentsLink } from '../../reading/CommentsLink';
import type { SaleLineView } from '../model/dayRows';
import type { TeamCustomerView, TeamNoteView } from '../model/teamTabs';
import { Caption } from './Caption';
import { look } from './look';

interface Props<View> {
  vm: View;
  first: boolean;
  last: boolean;
  onOpen: (target: string) => void;
}

const ClientLine = ({ name, kind }: { name: string; kind: string | null }) => (
  <View style={look.line}>
    <Text variant="label" weight="semibold" numberOfLines={2} style={look.ink}>
      {name}
    </Text>
    {kind ? <Pill pill={{ tone: 'stone', label: kind }} /> : null}
  </View>
);

export function TeamNoteCell({ vm, onOpen }: Pick<Props<TeamNoteView>, 'vm' | 'onOpen'>) {
  const { target } = vm;
  return (
    <View style={[look.card, vm.pills.length > 0 && { borderWidth: 1, borderColor: tokens.brand.amber }]}>
      <PressRow accessibilityLabel={vm.a11y} onPress={target ? () => onOpen(target) : undefined} style={look.row}>
        <View style={look.column}>
          <ClientLine name={vm.client} kind={vm.kind} />
          <Caption style={look.faint}>{vm.time}</Caption>
          <Text variant="body" style={look.ink}>
            {vm.text}
          </Text>
          <Caption>{vm.rep}</Caption>
          <Pills pills={vm.pills} />
        </View>
      </PressRow>
      {vm.comments && <CommentsLink link={vm.comments} onOpen={onOpen} />}
    </View>
  );
}

export const TeamCustomerCell = ({ vm, ...row }: Props<TeamCustomerView>) => (
  <RowSlice {...row} target={vm.target} label={vm.a11y}>
    {(pressed) => (
      <View style={[look.row, pressed && look.pressed]}>
        <View style={look.column}>
          <ClientLine name={vm.name} kind={vm.kind} />
          {vm.visits.map(({ key, text }) => (
            <Caption key={key}>{text}</Caption>
          ))}
          <Caption weight="semibold" style={look.faint}>
            {vm.notes}
          </Caption>
        </View>
        <RowEnd target={vm.target} />
      </View>
    )}
  </RowSlice>
);

export const DailySaleCell = ({ vm, ...row }: Props<SaleLineView>) => (
  <RowSlice {...row} target={null} label={vm.a11y}>
    {() => (
      <View style={look.row}>
        <Text variant="label" weight="semibold" numberOfLines={2} style={[look.column, look.ink]}>
          {vm.title}
        </Text>
        <View style={{ alignItems: 'flex-end' }}>
          <Text variant="label" weight="semibold" style={look.ink}>
            {vm.pieces}
          </Text>
          <Caption>{vm.money}</Caption>
        </View>
      </View>
    )}
  </RowSlice>
);
