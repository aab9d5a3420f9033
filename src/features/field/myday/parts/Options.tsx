/*
 * Gives filter sheets their questions and answers: a titled `Group` wraps the `Opt` chips that
 * belong to it. Both keep no state and only report presses. Whether one or several answers may be
 * chosen is told twice, by `several` on the group and `check` on its options, and the two have to
 * agree for screen readers.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { look } from '../../kit/look';

export const GroupTitle = ({ children }: { children: string }) => (
  <Text variant="meta" weight="heavy" style={look.soft}>
    {children}
  </Text>
);

/** One question of a filter sheet, over its `Opt`s. */
export const Group = ({ title, several, children }: PropsWithChildren<{ title: string; several?: boolean }>) => (
  <View style={styles.group}>
    <GroupTitle>{title}</GroupTitle>
    <View role={several ? 'group' : 'radiogroup'} accessibilityLabel={title} style={look.wrap}>
      {children}
    </View>
  </View>
);

interface OptProps {
  label: string;
  on: boolean;
  onPress: () => void;
  /** One of several that can be ticked. */
  check?: boolean;
  disabled?: boolean;
}

/**
 * `check` changes the spoken role and adds the tick; it does not enforce anything, so a single
 * choice is kept by the parent through `on`.
 */
export const Opt = ({ label, on, onPress, check, disabled }: OptProps) => (
  <Chip
    accessibilityRole={check ? 'checkbox' : 'radio'}
    label={label}
    selected={on}
    skin={SKIN}
    disabled={disabled}
    onPress={onPress}
    style={disabled && styles.off}
    before={check && on && <GlassIcon name="checkmark" size={13} color="#FFFFFF" />}
  />
);

/**
 * Shared by both states, so choosing a chip changes its colours and weight but not its padding or
 * smallest size.
 */
const box = { minWidth: 44, minHeight: 36, paddingHorizontal: 13, borderRadius: 15 } as const;
const SKIN: ChipSkin = {
  variant: 'meta',
  lines: 1,
  rest: { box: { ...box, backgroundColor: GX.tint.gray.bg }, text: look.ink, weight: 'medium' },
  chosen: { box: { ...box, backgroundColor: GX.red }, text: look.white, weight: 'bold' },
};
const styles = StyleSheet.create({ group: { gap: 6 }, off: { opacity: 0.4 } });
