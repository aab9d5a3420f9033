import { useState } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { CardSlice } from '@/ui/list/CardSlice';
import { PressRow } from '@/ui/list/PressRow';
import { QuestionSheet } from '@/ui/sheet/QuestionSheet';
import { Note } from '@/ui/status/Note';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { look } from '../../kit/look';
import type { ObservanceView } from './observance';

/** An observance in the agenda, and the sheet that it opens. */
export function ObservanceRow({ vm, first, last }: { vm: ObservanceView; first: boolean; last: boolean }) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  const [title = '', otherName] = vm.names;
  return (
    <CardSlice first={first} last={last}>
      <PressRow
        accessibilityLabel={joinA11y(title, vm.category)}
        onPress={() => setOpen(true)}
        style={[look.row, !first && look.hairline]}
      >
        <Text variant="heading">{vm.emoji ?? '◆'}</Text>
        <View style={look.fill}>
          <Text variant="label" weight="semibold" numberOfLines={2} style={look.primary}>
            {title}
          </Text>
          <Text variant="caption" style={look.secondary}>
            {vm.category}
          </Text>
        </View>
      </PressRow>
      <QuestionSheet visible={isOpen} title={title} body={otherName} onClose={() => setOpen(false)}>
        <View style={look.wrap}>
          {vm.emoji ? <Text variant="figure">{vm.emoji}</Text> : null}
          <Pill pill={{ tone: 'amber', label: vm.category }} />
        </View>
        <Text variant="caption" weight="semibold" style={look.secondary}>
          {vm.dates}
        </Text>
        {vm.description ? (
          <Text variant="para" style={look.primary}>
            {vm.description}
          </Text>
        ) : null}
        {vm.approx ? <Note text={vm.approx} /> : null}
        <GhostButton label={t('design.close')} onPress={() => setOpen(false)} />
      </QuestionSheet>
    </CardSlice>
  );
}
