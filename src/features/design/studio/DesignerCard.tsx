/*
 * Draws the designer's waiting work as a card: a headline with its piles, then one pressable row
 * for each request, then a closing line with what else waits and a link to the whole list. All
 * texts and targets come ready in `vm`, and the card only chooses colours and layout. A null `vm`
 * turns the head into a calm empty state and leaves out the rows and the closing line. Rows slide
 * to their new place when the list changes, and a changed headline fades in.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  LinearTransition,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import type { ViewContext } from '@/core/format/viewContext';
import { LinkButton } from '@/ui/button/LinkButton';
import { Press } from '@/ui/button/Press';
import { Card } from '@/ui/list/Card';
import { Tile } from '@/ui/list/Tile';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Line, Rest } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { STUDIO_PATH } from '../links';
import type { DesignerCardView } from './designerCardVM';

interface Props {
  readonly ctx: ViewContext;
  /**
   * Null is the empty state. A `vm` without a headline still shows its piles.
   */
  readonly vm: DesignerCardView | null;
  /**
   * Gets the target of the pressed row, or `STUDIO_PATH` from the link at the bottom.
   */
  readonly onOpen: (target: string) => void;
}

const { textColors: ink } = tokens;

/** The studio's queue on Today. Without `vm` nothing waits. */
export function DesignerCard({ ctx: { t }, vm, onOpen }: Props) {
  // Rows are keyed by `key`, which lets the layout animation follow a request to its new place. A
  // revision row swaps its own icon for the amber one and gets a warning fill, whatever icon the
  // view holds. The screen reader hears title, meta, due label and urgency as one label on the
  // whole row.
  return (
    <Card>
      <View style={styles.head}>
        <Text variant="caption" accessibilityRole="header" style={{ color: ink.secondary }}>
          {t('design.pending_designs')}
        </Text>
        {vm?.headline && <Headline text={vm.headline} isLate={vm.isLate} />}
        {vm ? (
          <Line wrap gap={14}>
            {vm.piles.map((pile) => (
              <Pair key={pile.label} {...pile} />
            ))}
          </Line>
        ) : (
          <Line>
            <Tile tone="green" icon="check" />
            <Rest>
              <Text variant="bodyLarge">{t('design.studio_empty')}</Text>
              <Caption text={t('design.studio_empty_body')} />
            </Rest>
          </Line>
        )}
      </View>
      {vm?.rows.map(({ key, revision, icon, title, meta, due, urgent, target }) => (
        <Animated.View
          key={key}
          layout={LinearTransition.duration(200)}
          style={[styles.rule, revision && { backgroundColor: tokens.surfaces.warningFill }]}
        >
          <Press
            accessibilityLabel={joinA11y(title, meta, due?.label, urgent)}
            dim={0.7}
            onPress={() => onOpen(target)}
            style={styles.row}
          >
            <Tile tone={revision ? 'amber' : 'stone'} icon={revision ? 'swap' : icon} />
            <Rest>
              <Text variant="label" weight="semibold" numberOfLines={2}>
                {title}
              </Text>
              <Caption text={meta} ink={revision ? 'warningInk' : 'secondary'} />
            </Rest>
            <View style={{ alignItems: 'flex-end', gap: 2 }}>
              {due && <Pill pill={due} />}
              <Caption text={urgent} ink="dangerInk" />
            </View>
          </Press>
        </Animated.View>
      ))}
      {vm && (vm.waiting || vm.all) && (
        <View style={[styles.rule, styles.row, { paddingVertical: 2 }]}>
          <Rest>{vm.waiting && <Pair {...vm.waiting} />}</Rest>
          {vm.all && <LinkButton small label={vm.all} onPress={() => onOpen(STUDIO_PATH)} />}
        </View>
      )}
    </Card>
  );
}

/**
 * One label with its figure in bold. A null value leaves the label alone. The pile labels serve as
 * keys in the head, so they have to differ from one another.
 */
const Pair = ({ label, value }: { label: string; value: string | null }) => (
  <Text variant="meta" style={{ color: ink.secondary }}>
    {label}{' '}
    <Text variant="meta" weight="bold">
      {value}
    </Text>
  </Text>
);

/** A new figure fades in, so that the change is noticed. The first one is just there. */
function Headline({ text, isLate }: { text: string; isLate: boolean }) {
  // Starts fully visible, which is why the first figure does not fade.
  const opacity = useSharedValue(1);
  // The text that was last faded in, kept in a ref so that updating it causes no render. When the
  // headline disappears and later returns, the component mounts anew and that figure counts as a
  // first one.
  const shown = useRef(text);
  const isStill = useReducedMotion();
  useEffect(() => {
    // On mount the ref equals the text, so nothing moves. With reduced motion the new text simply
    // replaces the old at full opacity.
    if (shown.current === text || isStill) return;
    shown.current = text;
    // The drop has to come before the timing: it gives the fade its start. From "3" to "4" the new
    // text jumps to 0.25 and climbs to 1 in 150 ms; without this line it would run from 1 to 1 and
    // be invisible.
    opacity.set(0.25);
    opacity.set(withTiming(1, { duration: 150, easing: Easing.bezier(0.23, 1, 0.32, 1) }));
  }, [text, isStill, opacity]);
  // Reads the shared value inside the animated style, so the frames of the fade need no React
  // render.
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View style={style}>
      <Text variant="heading" style={isLate && { color: ink.redInk }}>
        {text}
      </Text>
    </Animated.View>
  );
}

/**
 * `rule` draws only a top border, so each row is parted from what stands above it and the card
 * ends without a line. The closing line combines `rule` and `row` and then overrides the vertical
 * padding with 2; the later style wins.
 */
const styles = StyleSheet.create({
  head: { gap: 4, padding: 14 },
  rule: { borderTopWidth: 1, borderColor: tokens.line.hair },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 10, paddingHorizontal: 14 },
});
