import { View } from 'react-native';

import { joined } from '@/core/format/joined';
import { LinkButton } from '@/ui/button/LinkButton';
import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { look } from '../../kit/look';
import { marksA11y, PlatformMarks } from '../../kit/PlatformMark';
import type { CollectionRow } from '../model/collectionVM';

interface Props {
  vm: CollectionRow;
  first: boolean;
  busy: boolean;
  onOpen: (target: string) => void;
  onResume: () => void;
}

export function CollectionRowCell({ vm, first, busy, onOpen, onResume }: Props) {
  const meta = joined(vm.meta, vm.stories);
  return (
    <View style={!first && look.hairline}>
      <PressRow
        accessibilityLabel={joinA11y(vm.name, meta, vm.status.label, marksA11y(vm.platforms))}
        onPress={() => onOpen(vm.target)}
        style={look.row}
      >
        <View style={look.column}>
          <Text variant="label" weight="semibold" style={look.primary}>
            {vm.name}
          </Text>
          <Text variant="caption" style={look.secondary}>
            {meta}
          </Text>
          <View style={look.wrap}>
            <Pill pill={vm.status} />
            <PlatformMarks marks={vm.platforms} />
          </View>
        </View>
        <Chevron />
      </PressRow>
      {vm.resume ? <LinkButton small label={vm.resume} disabled={busy} onPress={onResume} /> : null}
    </View>
  );
}
