/*
 * Draws one person of the tree: an indent, a fold button or an empty space of the same width, and
 * a pressable line with the name, the meta text and the text about those below. The row keeps no
 * state; folding and opening are passed up by id.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';

import { layout } from '../../kit/layout';
import { Line } from '../../kit/Line';
import { PersonRow } from '../../kit/PersonRow';
import type { StructureRow } from '../model/rowsOf';

/**
 * The indent stops growing at `DEEPEST` so that deep rows keep room for the name: depth 3 gives
 * 54, while depth 5 and depth 8 both give 90.
 */
const INDENT = 18;
const DEEPEST = 5;

interface Props extends StructureRow {
  /** Left out where the tree is only read. */
  onOpen?: (id: string) => void;
  /**
   * Takes the id, so one shared function serves all rows. It has to keep its identity between
   * renders, or the memo compares unequal and each row is drawn again.
   */
  onToggle: (id: string) => void;
}

/** It takes plain values, so that folding one node draws no other row again. */
export const TreeRow = memo(function TreeRow({
  id,
  name,
  meta,
  depth,
  belowText,
  hasChildren,
  open,
  onOpen,
  onToggle,
}: Props) {
  const t = useT();
  return (
    <View style={[styles.row, layout.hairline, { paddingStart: Math.min(depth, DEEPEST) * INDENT }]}>
      {hasChildren ? (
        <Press
          accessibilityLabel={joinA11y(
            t(open ? 'team_rules.structure_hide_team' : 'team_rules.structure_show_team'),
            name,
          )}
          aria-expanded={open}
          hitSlop={10}
          onPress={() => onToggle(id)}
          style={styles.toggle}
        >
          {open ? <LeaveIcon name="chevd" size={18} color={tokens.textColors.tertiary} /> : <Chevron />}
        </Press>
      ) : (
        <View style={styles.toggle} />
      )}
      <PressRow
        accessibilityLabel={joinA11y(name, meta, belowText)}
        onPress={onOpen && (() => onOpen(id))}
        style={[layout.grow, styles.person]}
      >
        <PersonRow name={name} meta={meta} end={<Line text={belowText} variant="caption" />} />
      </PressRow>
    </View>
  );
});

/**
 * The `toggle` width also applies to the empty view of a row without children, which keeps the
 * names of one depth in line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  toggle: { width: 26, justifyContent: 'center' },
  person: { minHeight: 50, paddingVertical: 4 },
});
