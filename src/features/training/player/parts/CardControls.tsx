/*
 * Draws the bar below the cards: a hint, a back button if there is a label for it, and the forward
 * button. It decides no moves itself but reports presses to its parent. A press on a forward
 * button that is not enabled goes to `onBlocked`, and when the parent then raises `pulse`, the
 * hint beats.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Theme } from '../../data/members';
import type { CardDeck } from '../model/cardsVM';
import { BottomBar } from './BottomBar';
import { DarkButton } from './DarkButton';
import { PlayerIcon } from './PlayerIcon';

export interface ForwardVM {
  readonly label: string;
  readonly enabled: boolean;
  /** What the card waits for. */
  readonly hint: string | null;
  /** Counts the moves that the card refused: each makes the hint beat once. */
  readonly pulse: number;
}

interface Props {
  vm: CardDeck;
  forward: ForwardVM;
  theme: Theme | null;
  bottom: number;
  onBack: () => void;
  onForward: () => void;
  onBlocked: () => void;
}

const { textColors, surfaces, shadow } = tokens;

/** Back and forward, for whoever does not swipe. On the first card there is only forward. */
export function CardControls({ vm, forward, theme, bottom, onBack, onForward, onBlocked }: Props) {
  // With no theme this is null, and spreading null adds no props, so the button keeps its own
  // default colours.
  const onTheme = theme && { color: textColors.onFill, ink: theme.to };
  return (
    <BottomBar bottom={bottom} fade={theme?.deep}>
      <HoldHint
        text={forward.hint}
        pulse={forward.pulse}
        ink={theme ? 'rgba(255,255,255,0.92)' : textColors.secondary}
      />
      <View style={styles.row}>
        {vm.back !== null && (
          <Press
            dim={0.8}
            hitSlop={6}
            accessibilityLabel={vm.back}
            onPress={onBack}
            style={[styles.back, theme ? styles.backOnColor : styles.backRaised]}
          >
            <PlayerIcon name="back" size={24} color={theme ? textColors.onFill : textColors.primary} />
          </Press>
        )}
        <View style={{ flex: 1 }}>
          <DarkButton
            {...onTheme}
            label={forward.label}
            enabled={forward.enabled}
            onPress={onForward}
            onBlocked={onBlocked}
          />
        </View>
      </View>
    </BottomBar>
  );
}

/**
 * Stays mounted while it has no text, so the scale and the last pulse outlive a hint that comes
 * and goes.
 */
function HoldHint({ text, pulse, ink }: { text: string | null; pulse: number; ink: string }) {
  const scale = useSharedValue(1);
  useEffect(() => {
    // Zero means that no move was refused yet; without this check the hint would beat as soon as
    // it is mounted.
    if (pulse === 0) return;
    // Grows to 1.08 in 140 ms and springs back to 1. The effect runs when the count changes, so a
    // second refusal, from 1 to 2, beats again, which a plain true or false could not bring about.
    scale.set(withSequence(withTiming(1.08, { duration: 140 }), withSpring(1, { stiffness: 180, damping: 12 })));
  }, [pulse, scale]);
  const style = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  // Comes after the hooks because React needs the same hooks in the same order on each render.
  if (!text) return null;
  return (
    <Animated.View aria-live="polite" style={[styles.hint, style]}>
      <Text variant="note" weight="semibold" style={{ color: ink, textAlign: 'center' }}>
        {text}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  back: { width: 56, height: 56, borderRadius: 28, alignItems: 'center', justifyContent: 'center' },
  backRaised: { backgroundColor: surfaces.card, boxShadow: shadow.lift1 },
  backOnColor: {
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.35)',
    backgroundColor: 'rgba(255,255,255,0.18)',
  },
  hint: { marginBottom: 10 },
});
