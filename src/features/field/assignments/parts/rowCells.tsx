import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { RoundIcon } from '@/ui/button/RoundIcon';
import { CardSlice } from '@/ui/list/CardSlice';
import { PressRow } from '@/ui/list/PressRow';
import { Tile } from '@/ui/list/Tile';
import { Hair } from '@/ui/read/cells/Hair';
import { Pills } from '@/ui/read/cells/Pills';
import { RowEnd } from '@/ui/read/cells/RowEnd';
import { RowSlice } from '@/ui/read/cells/RowSlice';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import type { PillTone } from '@/ui/theme/tones';

import type { TargetView } from '../model/items';
import type { ClientView, HitView, RepView, WaitingView } from '../model/rows';
import { Tick } from './Tick';

interface Run {
  first: boolean;
  last: boolean;
}

interface TextsProps {
  name: string;
  meta: string | null;
  sub?: string | null;
  /** Those without a text are left out. */
  pills: readonly (readonly [tone: PillTone, label: string | null])[];
}

const Texts = ({ name, meta, sub, pills }: TextsProps) => (
  <View style={styles.column}>
    <Text variant="label" weight="semibold" numberOfLines={2} style={styles.ink}>
      {name}
    </Text>
    {meta ? (
      <Text variant="caption" numberOfLines={2} style={styles.soft}>
        {meta}
      </Text>
    ) : null}
    {sub ? (
      <Text variant="caption" numberOfLines={1} style={styles.soft}>
        {sub}
      </Text>
    ) : null}
    <Pills pills={pills.flatMap(([tone, label]) => (label ? { tone, label } : []))} />
  </View>
);

export const RepCell = ({ vm, ...run }: Run & { vm: RepView; onOpen: (target: string) => void }) => (
  <RowSlice {...run} target={vm.target} label={vm.a11y}>
    {(pressed) => (
      <View style={[styles.row, pressed && styles.pressed]}>
        <Tile tone={vm.left ? 'amber' : 'green'} icon={vm.left ? 'alert' : 'users'} />
        <Texts
          name={vm.name}
          meta={vm.team}
          sub={vm.counts}
          pills={[
            ['amber', vm.leftNote],
            ['blue', vm.waitingText],
          ]}
        />
        <RowEnd target={vm.target} />
      </View>
    )}
  </RowSlice>
);

interface Choosing extends Run {
  role: 'checkbox' | 'radio';
  label: string;
  selected: boolean;
  onPress: () => void;
  children: ReactNode;
}

const ChoiceSlice = ({ first, last, role, label, selected, onPress, children }: Choosing) => (
  <CardSlice first={first} last={last}>
    <Hair show={!first} />
    <PressRow
      accessibilityRole={role}
      accessibilityLabel={label}
      selected={selected}
      onPress={onPress}
      style={styles.padded}
    >
      <Tick on={selected} />
      {children}
    </PressRow>
  </CardSlice>
);

interface ClientCellProps extends Run {
  vm: ClientView;
  selectable: boolean;
  selected: boolean;
  onToggle: (clientId: string) => void;
}

export function ClientCell({ vm, selectable, selected, onToggle, ...run }: ClientCellProps) {
  const label = joinA11y(vm.name, vm.meta, vm.sub, vm.lastVisit, vm.overlapLabel);
  const texts = (
    <Texts
      name={vm.name}
      meta={vm.meta}
      sub={vm.sub}
      pills={[
        [vm.group === 'main' ? 'green' : 'stone', vm.lastVisit],
        ['amber', vm.overlapLabel],
      ]}
    />
  );
  if (!selectable)
    return (
      <RowSlice {...run} target={null} onOpen={nothing} label={label}>
        {() => <View style={styles.row}>{texts}</View>}
      </RowSlice>
    );
  return (
    <ChoiceSlice {...run} role="checkbox" label={label} selected={selected} onPress={() => onToggle(vm.clientId)}>
      {texts}
    </ChoiceSlice>
  );
}

const nothing = () => undefined;

interface HitCellProps extends Run {
  vm: HitView;
  selected: boolean;
  onToggle: (clientId: string) => void;
}

export const HitCell = ({ vm, selected, onToggle, ...run }: HitCellProps) => (
  <ChoiceSlice
    {...run}
    role="checkbox"
    label={joinA11y(vm.name, vm.meta, vm.holders, vm.distance)}
    selected={selected}
    onPress={() => onToggle(vm.clientId)}
  >
    <Texts
      name={vm.name}
      meta={vm.meta}
      pills={[
        ['amber', vm.holders],
        ['stone', vm.distance],
      ]}
    />
  </ChoiceSlice>
);

interface TargetCellProps extends Run {
  vm: TargetView;
  selected: boolean;
  onPress: () => void;
}

export const TargetCell = ({ vm, ...choice }: TargetCellProps) => (
  <ChoiceSlice {...choice} role="radio" label={joinA11y(vm.name, vm.meta)}>
    <Texts name={vm.name} meta={vm.meta} pills={[]} />
  </ChoiceSlice>
);

interface WaitingCellProps extends Run {
  vm: WaitingView;
  /** Null for those who may only look. */
  decide: {
    approve: string;
    reject: string;
    /** Another decision is on its way. */
    busy: boolean;
    onDecide: (vm: WaitingView, action: 'approve' | 'remove') => void;
  } | null;
}

export const WaitingCell = ({ vm, decide, first, last }: WaitingCellProps) => (
  <CardSlice first={first} last={last}>
    <Hair show={!first} />
    <View style={styles.row}>
      <Texts name={vm.name} meta={vm.meta} sub={vm.evidence} pills={[['stone', vm.sourceLabel]]} />
      {decide && (
        <>
          <RoundIcon
            icon="cross"
            accessibilityLabel={joinA11y(decide.reject, vm.name)}
            disabled={decide.busy}
            onPress={() => decide.onDecide(vm, 'remove')}
          />
          <RoundIcon
            icon="check"
            accessibilityLabel={joinA11y(decide.approve, vm.name)}
            disabled={decide.busy}
            onPress={() => decide.onDecide(vm, 'approve')}
          />
        </>
      )}
    </View>
  </CardSlice>
);

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  padded: { padding: 14 },
  pressed: { opacity: 0.7 },
  column: { flex: 1, gap: 3 },
  // also a text in the other script begins where the row does
  ink: { alignSelf: 'flex-start', color: textColors.primary },
  soft: { alignSelf: 'flex-start', color: textColors.secondary },
});
