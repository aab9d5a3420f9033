/*
 * Draws one representative as a list row: initials, name, percentage, a line of meta and pace, a
 * bar, and pills with an extra text. RowSlice wraps the row and passes the pressed state back to
 * the drawing function. Bar and Foot take the same view model and draw nothing when their part of
 * it is empty. The texts arrive ready made; what is decided here is which parts appear and in
 * which colours.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { MiniTrack } from '@/ui/chart/MiniTrack';
import { TargetBar, type TargetBarSpec } from '@/ui/chart/TargetBar';
import type { PillRecord } from '@/ui/status/Pill';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Disc } from '../cells/Disc';
import { Pills } from '../cells/Pills';
import { RowEnd } from '../cells/RowEnd';
import { RowSlice } from '../cells/RowSlice';

export interface TeamRep {
  readonly initials: string;
  readonly name: string;
  readonly pctText: string | null;
  /**
   * Set by the caller and not worked out from fill; it colours the percentage and the plain bar,
   * but not a TargetBar.
   */
  readonly behind: boolean;
  readonly meta: string | null;
  /**
   * The tone is a key of PACE_INK, so the two lists of tones have to grow together.
   */
  readonly pace: { readonly tone: 'up' | 'amber' | 'down'; readonly text: string } | null;
  /**
   * Wins over fill when both are given.
   */
  readonly bar: TargetBarSpec | null;
  /** From 0 to 1, for a bar without a target of its own. */
  readonly fill: number | null;
  readonly pills: readonly PillRecord[];
  readonly extra: string | null;
  /** The whole row is marked. */
  readonly flagged: boolean;
  readonly target: string | null;
  /**
   * Becomes the label of the whole row, so whatever the row should say aloud belongs in it.
   */
  readonly a11y: string;
}

interface Props {
  /**
   * Memo compares this by identity: pass a new object when something changes, as a changed field
   * in the old one would not redraw the row.
   */
  vm: TeamRep;
  first: boolean;
  last: boolean;
  onOpen: (target: string) => void;
  /** Under the open group of the team leader. */
  indent?: boolean;
}

/** One representative of a team, with the work of the period. */
export const RepCell = memo(function RepCell({ vm, first, last, onOpen, indent = false }: Props) {
  const { initials, name, pctText, behind, meta, pace, flagged, target, a11y } = vm;
  // Later styles win, so indent replaces the start padding of 16 with 38. The rounded corners go
  // on only with the red background, at whichever end of the list the row stands; a row that is
  // both first and last gets all four.
  return (
    <RowSlice first={first} last={last} target={target} onOpen={onOpen} label={a11y}>
      {(pressed) => (
        <View
          style={[
            styles.row,
            indent && styles.indent,
            flagged && [styles.flagged, first && styles.top, last && styles.bottom],
            pressed && styles.pressed,
          ]}
        >
          <Disc text={initials} size={40} fill={flagged ? brand.red : brand.trust} ink={textColors.onFill} />
          <View style={styles.texts}>
            <View style={styles.line}>
              <Text variant="label" weight="semibold" numberOfLines={1} style={styles.name}>
                {name}
              </Text>
              {pctText ? (
                <Figure size={14} color={behind ? textColors.warningInk : textColors.primary}>
                  {pctText}
                </Figure>
              ) : null}
            </View>
            {meta || pace ? (
              <View style={styles.line}>
                <Text variant="caption" numberOfLines={1} style={styles.meta}>
                  {meta ?? ''}
                </Text>
                {pace && (
                  <Text variant="caption" weight="semibold" style={{ color: PACE_INK[pace.tone] }}>
                    {pace.text}
                  </Text>
                )}
              </View>
            ) : null}
            <Bar vm={vm} />
            <Foot vm={vm} />
          </View>
          <RowEnd target={target} />
        </View>
      )}
    </RowSlice>
  );
});

/**
 * A fill of 0 still draws an empty track, since only null means that there is nothing to show.
 * MiniTrack is given a percentage, so 0.25 becomes 25.
 */
function Bar({ vm: { bar, fill, behind } }: { vm: TeamRep }) {
  if (bar) return <TargetBar bar={bar} marginTop={5} />;
  if (fill === null) return null;
  return (
    <View style={styles.bar}>
      <MiniTrack fill={fill * 100} color={behind ? brand.amberBehind : brand.blueMid} />
    </View>
  );
}

/**
 * Returning null keeps the top margin of an empty foot out of the row.
 */
function Foot({ vm: { pills, extra } }: { vm: TeamRep }) {
  if (pills.length === 0 && !extra) return null;
  return (
    <View style={styles.foot}>
      <Pills pills={pills} />
      {extra ? (
        <Text variant="caption" style={styles.extra}>
          {extra}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * These constants stand below the components that use them; that works because they are read when
 * a row is drawn, after the module has loaded.
 */
const { textColors, brand, surfaces } = tokens;
const PACE_INK = { up: textColors.successInk, amber: textColors.warningInk, down: textColors.redInk } as const;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 66,
    paddingVertical: 12,
    paddingStart: 16,
    paddingEnd: 14,
  },
  indent: { paddingStart: 38 },
  flagged: { backgroundColor: surfaces.redTintFill },
  // the card does not clip what is on it
  top: { borderTopStartRadius: 22, borderTopEndRadius: 22 },
  bottom: { borderBottomStartRadius: 22, borderBottomEndRadius: 22 },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 3 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1, color: textColors.primary },
  meta: { flex: 1, color: textColors.secondary },
  bar: { marginTop: 4 },
  foot: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginTop: 4 },
  extra: { flexShrink: 1, color: textColors.secondary },
});
