import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Pill, type PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { RowSlice } from './RowSlice';

export interface StudioRowVM {
  readonly title: string;
  readonly meta: string | null;
  readonly due: PillRecord | null;
  readonly priority: string | null;
  /** How urgent it is. */
  readonly tone: keyof typeof BAR;
  readonly target: string;
}

interface Props {
  vm: StudioRowVM;
  first: boolean;
  last: boolean;
  onOpen: (target: string) => void;
}

/** One request in the designers' list, with a bar for how urgent it is. */
export const StudioRowCell = memo(function StudioRowCell({ vm, first, last, onOpen }: Props) {
  const { title, meta, due, priority, tone, target } = vm;
  const label = joinA11y(title, meta, due?.label, priority);
  return (
    <RowSlice first={first} last={last} target={target} onOpen={onOpen} label={label}>
      {(pressed) => (
        <View style={[styles.row, pressed && styles.pressed]}>
          <View style={[styles.bar, { backgroundColor: BAR[tone] }]} />
          <View style={styles.texts}>
            <Text variant="label" weight="semibold" numberOfLines={2} style={styles.title}>
              {title}
            </Text>
            {meta ? (
              <Text variant="caption" numberOfLines={2} style={styles.meta}>
                {meta}
              </Text>
            ) : null}
          </View>
          <View style={styles.end}>
            {due && <Pill pill={due} />}
            {priority ? (
              <Text variant="caption" style={styles.priority}>
                {priority}
              </Text>
            ) : null}
          </View>
        </View>
      )}
    </RowSlice>
  );
});

const { textColors, brand } = tokens;
const BAR = { red: brand.red, amber: brand.amber, green: brand.onlineDot } as const;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingVertical: 12,
    paddingHorizontal: 14,
  },
  pressed: { opacity: 0.8 },
  bar: { width: 4, alignSelf: 'stretch', borderRadius: 2 },
  texts: { flex: 1, gap: 2 },
  title: { color: textColors.primary },
  meta: { color: textColors.secondary },
  end: { alignItems: 'flex-end', gap: 4 },
  priority: { color: textColors.tertiary },
});
