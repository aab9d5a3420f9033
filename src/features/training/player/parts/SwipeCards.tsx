import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { swipeTarget } from '@/ui/list/swipeTarget';
import { useCardSwipe } from '@/ui/list/useCardSwipe';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { Theme } from '../../data/members';
import { HtmlCard } from '../media/HtmlCard';
import { type CardDeck, shownMedia } from '../model/cardsVM';
import { guardSwipe } from '../model/videoGate';
import { CardFace } from './CardFaces';

interface Props {
  vm: CardDeck;
  onTo: (index: number) => void;
  onCardDone: (cardId: string) => void;
  /** The card's page did not load, so it holds nobody. */
  onCardFailed: (cardId: string) => void;
  theme?: Theme | null;
  /** The card holds the learner. */
  blockForward?: boolean;
  onBlocked: () => void;
}

/** One card of the lesson, and the swipes to its neighbours. */
export function SwipeCards({ vm, theme = null, blockForward = false, ...on }: Props) {
  const { height } = useWindowDimensions();
  const { cards, index, hint } = vm;
  function swiped(dx: number): void {
    const { to, blocked } = guardSwipe(swipeTarget(index, cards.length, dx), index, blockForward);
    if (blocked) on.onBlocked();
    if (to !== null) on.onTo(to);
  }
  const { handlers, style } = useCardSwipe(swiped);
  const card = cards[index];
  if (!card) return null;
  const face = <CardFace key={card.id} card={card} theme={theme} />;
  if (card.media?.kind === 'html') {
    return (
      <View>
        <HtmlCard
          key={card.id}
          media={card.media}
          fallback={face}
          height={Math.max(360, height - (theme ? 290 : 330))}
          onDone={() => on.onCardDone(card.id)}
          onFail={() => on.onCardFailed(card.id)}
          onSwipe={swiped}
        />
        {!theme && <Dots vm={vm} />}
      </View>
    );
  }
  const story = {
    minHeight: Math.max(320, height - 290),
    justifyContent: shownMedia(card.media) ? 'flex-start' : 'center',
  } as const;
  return (
    <View>
      <Animated.View {...handlers} style={[style, theme && story]}>
        {face}
      </Animated.View>
      {!theme && <Dots vm={vm} />}
      {!theme && hint && (
        <Text variant="note" style={styles.hint}>
          {hint}
        </Text>
      )}
    </View>
  );
}

function Dots({ vm: { cards, index } }: { vm: CardDeck }) {
  if (cards.length < 2) return null;
  return (
    <View {...hidden()} style={styles.dots}>
      {cards.map(({ id }, at) => (
        <View key={id} style={[styles.dot, at === index && styles.current]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6, marginTop: 18 },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: '#CFCFC9' },
  current: { width: 22, backgroundColor: tokens.flat.charcoal },
  hint: { marginTop: 10, textAlign: 'center', color: tokens.textColors.secondary },
});
