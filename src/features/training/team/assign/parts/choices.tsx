/*
 * Draws the card, the text line and the two kinds of row that the steps are built from. A course
 * row is a radio button; a person row is a checkbox when it gets onPress and plain information
 * otherwise. The rows keep no state, so what is selected or picked comes from the caller. The
 * radio mark and the pill carry hidden(), since the label and state of the row already tell the
 * same.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { CheckBox } from '@/ui/form/CheckBox';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { Hair } from '@/ui/read/cells/Hair';
import { Pill, type PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { Avatar, Meta, Title } from '../../parts/pieces';

/** Around the rows of one choice. */
export const ChoiceCard = ({ children }: PropsWithChildren) => <PulseCard style={styles.card}>{children}</PulseCard>;

export const Lead = ({ text }: { text: string }) => (
  <Text variant="caption" weight="regular" style={styles.lead}>
    {text}
  </Text>
);

interface CourseProps {
  title: string;
  meta: string | null;
  selected: boolean;
  /**
   * True for the top row of a card, which gets no hairline above it.
   */
  first: boolean;
  onPress: () => void;
}

/**
 * The label joins title and meta, so the row is announced as one thing, and selected carries what
 * the drawn circle shows.
 */
export const CourseChoice = ({ title, meta, selected, first, onPress }: CourseProps) => (
  <>
    <Hair show={!first} />
    <PressRow
      accessibilityRole="radio"
      accessibilityLabel={joinA11y(title, meta)}
      selected={selected}
      dim={0.8}
      onPress={onPress}
      style={styles.row}
    >
      <Tile tone="trust" icon="doc" />
      <View style={styles.texts}>
        <Title text={title} />
        <Meta text={meta} />
      </View>
      <View {...hidden()} style={[styles.radio, selected && styles.chosen]} />
    </PressRow>
  </>
);

interface PersonProps {
  name: string;
  meta: string | null;
  /** Without them the row has no avatar, and stands for several people. */
  initials?: string;
  /**
   * Has an effect only together with onPress, because the checkbox is drawn only then. The summary
   * rows of the last step leave both out.
   */
  picked?: boolean;
  /**
   * Shown, and read out, only on a row that cannot be picked. On a pickable row the checkbox takes
   * its place.
   */
  pill?: PillRecord | null;
  first: boolean;
  /** Left out where the person cannot be picked. */
  onPress?: () => void;
  /**
   * Independent of onPress: somebody who already has the course cannot be picked, but the
   * assignment may still be withdrawn from the same line.
   */
  action?: { readonly label: string; readonly onPress: () => void } | null;
}

/**
 * The name is cut to one line while meta gets lines={0}, because the summary passes all the picked
 * names in it. In the label the pill's text stands between name and meta, as in "name, assigned,
 * due date".
 */
export function PersonChoice({ name, meta, initials, picked = false, pill, first, onPress, action }: PersonProps) {
  // Undefined without onPress, and spreading undefined adds nothing: the row then gets neither the
  // checkbox role nor a handler. Role, state and handler therefore come and go together.
  const choice = onPress && ({ accessibilityRole: 'checkbox', selected: picked, dim: 0.8, onPress } as const);
  return (
    <>
      <Hair show={!first} />
      <View style={styles.line}>
        <PressRow
          {...choice}
          accessibilityLabel={joinA11y(name, !onPress && pill?.label, meta)}
          style={[styles.row, styles.grow]}
        >
          {initials === undefined ? null : <Avatar initials={initials} size={36} />}
          <View style={styles.texts}>
            <Title text={name} lines={1} />
            <Meta text={meta} lines={0} />
          </View>
          {onPress && <CheckBox on={picked} />}
        </PressRow>
        {(action || (pill && !onPress)) && (
          <View style={styles.end}>
            {pill && !onPress && (
              <View {...hidden()} style={styles.line}>
                <Pill pill={pill} />
              </View>
            )}
            {/* beside the row: inside it a screen reader would not find it */}
            {action && (
              <Press
                accessibilityLabel={joinA11y(action.label, name)}
                hitSlop={8}
                dim={0.8}
                onPress={action.onPress}
                style={styles.action}
              >
                <Text variant="caption" weight="semibold" style={styles.actionText}>
                  {action.label}
                </Text>
              </Press>
            )}
          </View>
        )}
      </View>
    </>
  );
}

/**
 * This line is a group of tokens, used for the border of the radio mark; styles.line below is the
 * horizontal layout of a row.
 */
const { textColors, surfaces, line } = tokens;
/**
 * The radio mark is drawn with its border alone: 22 wide with a border of 1.5 leaves an open ring,
 * and the chosen border of 7 leaves a dot of 22 - 14 = 8 in the middle. The order in the style
 * array matters, as chosen must come after radio to override it.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden' },
  lead: { paddingHorizontal: 4, color: textColors.secondary },
  row: { minHeight: 62, paddingVertical: 10, paddingHorizontal: 14 },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center' },
  grow: { flex: 1 },
  radio: { width: 22, height: 22, flexShrink: 0, borderRadius: 11, borderWidth: 1.5, borderColor: line.hair2 },
  chosen: { borderWidth: 7, borderColor: surfaces.trust },
  end: { alignItems: 'flex-end', paddingVertical: 10, paddingEnd: 14 },
  action: { justifyContent: 'center', minHeight: 32, paddingHorizontal: 4 },
  actionText: { color: textColors.redInk },
});
