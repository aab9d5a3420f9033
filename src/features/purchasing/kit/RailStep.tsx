/*
 * Draws one step of a vertical list: a dot with a line towards the next step, and the texts beside
 * it. The state picks the dot's style and its sign, and a step with onPress puts the same content
 * into a pressable row.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';

import type { Toned } from '../model/tone';
import { Badge } from './Badge';
import { box, IDLE_RING } from './look';
import { type Ink, Meta, PoText } from './PoText';

interface Props {
  /**
   * It is also the key into SIGNS and into the styles, so a new state needs an entry in both.
   */
  state: 'done' | 'cur' | 'wait' | 'later';
  /** Of the current step. */
  ink: Ink;
  label: string;
  note?: string | null;
  badge?: Toned | null;
  /**
   * The last step has no line and no gap below it.
   */
  isLast: boolean;
  trailing?: ReactNode;
  onPress?: () => void;
}

/**
 * 'wait' and 'later' share a sign; on screen they differ in the colour of the ring and the ink of
 * the label.
 */
const SIGNS = { done: '✓', cur: '●', wait: '○', later: '○' };

/** One step of a list that runs down: an order's timeline, its chain, the stages of a registration. */
export function RailStep({ state, ink, label, note, badge, isLast, trailing, onPress }: Props) {
  const content = (
    <>
      <View style={styles.rail}>
        <View style={[styles.dot, styles[state], state === 'cur' && { borderColor: tokens.textColors[ink] }]} />
        {!isLast && <View style={[styles.link, state === 'done' && styles.done]} />}
      </View>
      <View style={[box.grow, !isLast && styles.gap]}>
        <PoText
          variant="label"
          weight={state === 'cur' ? 'bold' : 'regular'}
          ink={state === 'cur' ? ink : state === 'later' ? 'tertiary' : 'primary'}
        >
          {label}
        </PoText>
        <Meta variant="caption">{note}</Meta>
        {badge && (
          <View style={box.wrap}>
            <Badge {...badge} />
          </View>
        )}
      </View>
      {trailing}
    </>
  );
  // The sign puts the state, which is otherwise only drawn, into words' place at the end of the
  // label.
  const spoken = joinA11y(label, note, badge?.text, SIGNS[state]);
  return onPress ? (
    <PressRow accessibilityLabel={spoken} onPress={onPress} style={[styles.step, styles.pressable]}>
      {content}
    </PressRow>
  ) : (
    <View style={styles.step}>{content}</View>
  );
}

const { primary, warningInk } = tokens.textColors;
/**
 * The rail stretches to the height of the step, so the line fills what the dot leaves. The gap is
 * padding inside the step, which lets the line run on through it, and the margin of -4 carries it
 * over the next rail's top padding of 4 to the next dot.
 */
const styles = StyleSheet.create({
  step: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  pressable: { minHeight: 44 },
  rail: { alignSelf: 'stretch', alignItems: 'center', paddingTop: 4 },
  gap: { paddingBottom: 12 },
  link: { flex: 1, width: 2, marginBottom: -4, backgroundColor: tokens.surfaces.sunken },
  dot: { width: 14, height: 14, borderRadius: 7, borderWidth: 2, backgroundColor: tokens.surfaces.card },
  done: { borderColor: primary, backgroundColor: primary },
  cur: { borderWidth: 4 },
  wait: { borderColor: warningInk },
  later: { borderColor: IDLE_RING },
});
