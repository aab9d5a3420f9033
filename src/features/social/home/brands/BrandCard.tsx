import { View } from 'react-native';

import { LinkButton } from '@/ui/button/LinkButton';
import { Press } from '@/ui/button/Press';
import { Card } from '@/ui/list/Card';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { look } from '../../kit/look';
import { marksA11y, PlatformMarks } from '../../kit/PlatformMark';
import type { BrandCardView } from './brandsVM';

interface Props {
  vm: BrandCardView;
  busy: boolean;
  /** How many brands are hidden. When one goes, another card comes under the finger. */
  hiddenCount: number | undefined;
  onOpen: () => void;
  onToggle: () => void;
}

export function BrandCard({ vm, busy, hiddenCount, onOpen, onToggle }: Props) {
  const counts = vm.counts.map(({ value, label }) => `${value} ${label}`);
  return (
    <Card>
      <Press
        accessibilityLabel={joinA11y(vm.name, marksA11y(vm.platforms), vm.note, ...counts)}
        dim={0.8}
        onPress={onOpen}
        style={[look.inset, vm.hidden && { opacity: 0.6 }]}
      >
        <View style={look.line}>
          <Text variant="label" weight="semibold" numberOfLines={1} style={[look.primary, look.shrink]}>
            {vm.name}
          </Text>
          <PlatformMarks marks={vm.platforms} />
        </View>
        {vm.note ? (
          <Text variant="caption" style={look.secondary}>
            {vm.note}
          </Text>
        ) : null}
        <View style={[look.line, { alignItems: 'flex-start' }]}>
          {vm.counts.map(({ value, label }) => (
            <View key={label} style={look.fill}>
              <Text narrow variant="label" weight="heavy" style={look.primary}>
                {value}
              </Text>
              <Text narrow variant="micro" weight="medium" style={look.secondary}>
                {label}
              </Text>
            </View>
          ))}
        </View>
      </Press>
      <View style={look.hairline}>
        <OnceRead of={hiddenCount}>
          <LinkButton small label={vm.toggle} disabled={busy} onPress={onToggle} />
        </OnceRead>
      </View>
    </Card>
  );
}
