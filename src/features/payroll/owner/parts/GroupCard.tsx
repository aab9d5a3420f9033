import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { GroupVM } from '../model/monthVM';
import { StatusChip } from './StatusChip';

interface Props {
  vm: GroupVM;
  busy: boolean;
  onPerson: (id: string) => void;
  onApprove: () => void;
}

/** Opens to its people; the button that approves them stands below them. */
export function GroupCard({ vm, busy, onPerson, onApprove }: Props) {
  const [isOpen, setOpen] = useState(false);
  return (
    <PulseCard>
      <PressRow
        accessibilityLabel={joinA11y(vm.name, vm.people, vm.net, vm.deductions, vm.chip.label)}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={styles.head}
      >
        <View style={styles.line}>
          <Pair strong={vm.name} quiet={vm.people} />
          <Text variant="body" weight="bold" style={styles.ink}>
            {vm.net}
          </Text>
          <View style={isOpen && styles.turned}>
            <PulseIcon name="chevd" size={16} color={tokens.textColors.secondary} />
          </View>
        </View>
        {vm.deductions && (
          <Text variant="caption" style={styles.quiet}>
            {vm.deductions}
          </Text>
        )}
        <StatusChip chip={vm.chip} />
      </PressRow>
      {isOpen &&
        vm.rows.map((row) => (
          <PressRow
            key={row.id}
            accessibilityLabel={row.a11y}
            onPress={() => onPerson(row.id)}
            style={[styles.line, styles.person]}
          >
            <Pair strong={row.name} quiet={row.jobTitle} />
            <View style={styles.end}>
              <Text variant="label" weight="semibold" style={styles.ink}>
                {row.net}
              </Text>
              {row.adjusted && (
                <Text variant="caption" style={styles.adjusted}>
                  {row.adjusted}
                </Text>
              )}
            </View>
          </PressRow>
        ))}
      {isOpen && vm.approve && (
        <View style={styles.person}>
          <GhostButton icon="check" label={vm.approve} disabled={busy} onPress={onApprove} />
        </View>
      )}
    </PulseCard>
  );
}

const Pair = ({ strong, quiet }: { strong: string; quiet: string | null }) => (
  <View style={styles.pair}>
    <Text variant="body" weight="semibold" style={styles.ink}>
      {strong}
    </Text>
    {quiet && (
      <Text variant="caption" style={styles.quiet}>
        {quiet}
      </Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  head: { flexDirection: 'column', alignItems: 'stretch', padding: 14, gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  person: { paddingHorizontal: 14, paddingVertical: 10, borderTopWidth: 1, borderColor: tokens.line.hair },
  pair: { flex: 1, alignItems: 'flex-start' },
  end: { alignItems: 'flex-end' },
  turned: { transform: [{ rotate: '180deg' }] },
  ink: { color: tokens.textColors.primary },
  quiet: { color: tokens.textColors.secondary },
  adjusted: { color: tokens.textColors.warningInk },
});
