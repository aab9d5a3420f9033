import { View } from 'react-native';

import { Card } from '@/ui/list/Card';
import { PressRow } from '@/ui/list/PressRow';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Avatar } from '@/ui/people/Avatar';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { hidden } from '@/ui/theme/hidden';

import { Block } from '../../kit/Block';
import { layout } from '../../kit/layout';
import { Line } from '../../kit/Line';
import { PersonRow } from '../../kit/PersonRow';
import type { listVM } from '../model/listVM';
import { Segments } from './Segments';

const ROW = { minHeight: 64, paddingVertical: 8, marginHorizontal: 14 } as const;

export const ReviewGroups = ({ vm, onOpen }: { vm: ReturnType<typeof listVM>; onOpen: (path: string) => void }) => (
  <View>
    <Block title={vm.progress} explain={vm.meta}>
      <Segments total={vm.total} answered={vm.done} />
      <Line text={vm.ideaDone} ink="success" />
    </Block>
    {vm.groups.map(({ key, title, rows }) => (
      <View key={key}>
        <SectionTitle title={title} />
        <Card>
          {rows.map(({ target, name, initials, meta, pill }, at) => (
            <PressRow
              key={target}
              accessibilityLabel={joinA11y(name, meta, pill.label)}
              onPress={() => onOpen(target)}
              style={[ROW, at > 0 && layout.hairline]}
            >
              <View {...hidden()}>
                <Avatar initials={initials} size={40} radius={20} ring={false} />
              </View>
              <PersonRow name={name} meta={meta} lines={2} end={<Pill pill={pill} />} />
            </PressRow>
          ))}
        </Card>
      </View>
    ))}
  </View>
);
