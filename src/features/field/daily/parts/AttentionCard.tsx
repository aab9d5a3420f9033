import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { PressRow } from '@/ui/list/PressRow';
import { Tile } from '@/ui/list/Tile';
import { FoldMark } from '@/ui/read/cells/FoldMark';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Resolving } from '../data/useResolve';
import type { AttentionView } from '../model/dayRows';
import { Caption } from './Caption';
import { look } from './look';

interface Props {
  vm: AttentionView;
  state: Resolving | undefined;
  onOpen: (target: string) => void;
  /** Missing for those who may resolve nothing. */
  onResolve?: (id: string) => unknown;
}

/** One thing that asks for the manager's attention. It opens to its note and what can be done about it. */
export function AttentionCard({ vm, state, onOpen, onResolve }: Props) {
  const t = useT();
  // a card that comes back into the list must not hide its failure
  const [expanded, setExpanded] = useState(state !== undefined);
  const lines = expanded ? undefined : 1;
  const { target } = vm;
  return (
    <View style={look.card}>
      <PressRow
        accessibilityLabel={vm.a11y}
        aria-expanded={expanded}
        onPress={() => setExpanded(!expanded)}
        style={styles.head}
      >
        <Tile tone={vm.tone} icon={vm.icon} />
        <View style={look.column}>
          <Text variant="label" weight="semibold" numberOfLines={lines} style={look.ink}>
            {vm.title}
          </Text>
          <Caption numberOfLines={lines}>{vm.meta}</Caption>
        </View>
        <FoldMark open={expanded} />
      </PressRow>
      {expanded && (
        <View style={styles.body}>
          <View style={look.noteBox}>
            <Text variant="body" style={vm.detail ? look.ink : look.faint}>
              {vm.detail ?? t('field.mt_no_note')}
            </Text>
          </View>
          <View style={look.wrap}>
            {target !== null && <ActionButton label={vm.targetLabel} onPress={() => onOpen(target)} />}
            {vm.resolvable && onResolve && (
              <ActionButton
                primary
                label={t('field.mt_mark_done')}
                busy={state === 'busy'}
                onPress={() => onResolve(vm.id)}
              />
            )}
          </View>
          <Caption weight="semibold" accessibilityRole="alert" style={styles.failed}>
            {state === 'failed' && t('field.mt_mark_failed')}
          </Caption>
        </View>
      )}
    </View>
  );
}

function ActionButton({
  label,
  onPress,
  primary = false,
  busy = false,
}: {
  label: string;
  onPress: () => void;
  primary?: boolean;
  busy?: boolean;
}) {
  return (
    <Press
      disabled={busy}
      aria-busy={busy}
      dim={0.6}
      hitSlop={4}
      onPress={onPress}
      style={[styles.action, primary && styles.primary, busy && styles.busy]}
    >
      <Text variant="caption" weight="semibold" style={primary ? styles.onFill : look.ink}>
        {label}
      </Text>
    </Press>
  );
}

const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  head: { gap: 12, paddingVertical: 10, paddingHorizontal: 14 },
  body: { gap: 10, paddingHorizontal: 14, paddingBottom: 14 },
  action: {
    minHeight: 38,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 12,
    backgroundColor: surfaces.sunken,
  },
  primary: { backgroundColor: textColors.primary },
  busy: { opacity: 0.6 },
  onFill: { color: textColors.onFill },
  failed: { color: textColors.dangerInk },
});
