/*
 * Draws what a card says in one of two looks, picked by whether the lesson has a theme. Without
 * one it is a white card with its media on top; with one the texts stand straight on the lesson's
 * colours and rise in one after another. Both looks leave media to a shared block, except that a
 * themed picture is drawn here with a slow zoom. A video's note goes below the body in both.
 */
import { type StyleProp, StyleSheet, type TextStyle, useWindowDimensions, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Theme } from '../../data/members';
import { KenBurns } from '../../kit/KenBurns';
import { Rise } from '../../kit/Rise';
import { type Card, type CardMedia, shownMedia } from '../model/cardsVM';
import { MediaBlock } from './MediaBlock';

interface FaceProps {
  card: Card;
  /** The lesson's colours; without them the card is white. */
  theme: Theme | null;
}

/** What a card says, without a page of its own. */
export const CardFace = ({ card, theme }: FaceProps) =>
  theme ? <StoryCard card={card} /> : <LessonCard card={card} />;

const { textColors, surfaces, status, shadow } = tokens;

/**
 * Media of kind 'html' is not drawn in this look; the texts then fill the card by themselves.
 */
function LessonCard({ card: { id, title, body, media } }: { card: Card }) {
  const note = media?.kind === 'video' ? media.note : null;
  return (
    <View style={styles.card}>
      {media && media.kind !== 'html' && <MediaBlock media={media} cardId={id} />}
      <View style={styles.texts}>
        {title && (
          <Text variant="sheetTitle" accessibilityRole="header" style={{ color: textColors.primary }}>
            {title}
          </Text>
        )}
        <Text variant="lead" style={{ color: textColors.primary }}>
          {body}
        </Text>
        {note && (
          <Text variant="note" style={styles.note}>
            {note}
          </Text>
        )}
      </View>
    </View>
  );
}

/** The title and the body, on the lesson's colours. */
const SIZES = {
  withMedia: { title: { fontSize: 27, lineHeight: 35 }, body: { fontSize: 16.5, lineHeight: 27 } },
  alone: { title: { fontSize: 32, lineHeight: 41 }, body: { fontSize: 18.5, lineHeight: 31 } },
} satisfies Record<string, Record<'title' | 'body', StyleProp<TextStyle>>>;

/**
 * The layout hangs on whether there is media to show. With it, the texts are smaller and sit
 * below; without it, they are larger and a short rule takes the place of the picture. The delays
 * of 140 and 260 ms let the title follow the top part, and the body follow the title.
 */
function StoryCard({ card: { id, title, body, media } }: { card: Card }) {
  const shown = shownMedia(media);
  const size = shown ? SIZES.withMedia : SIZES.alone;
  // Read from the card's own media and not from `shown`, so a note appears even when there is
  // nothing to draw above it.
  const note = media?.kind === 'video' ? media.note : null;
  return (
    <View style={{ gap: shown ? 22 : 0 }}>
      {shown && (
        <Rise>
          <StoryMedia media={shown} cardId={id} />
        </Rise>
      )}
      <View style={{ gap: shown ? 10 : 16 }}>
        {!shown && (
          <Rise>
            <View style={styles.rule} />
          </Rise>
        )}
        {title && (
          <Rise delay={140}>
            <Text variant="heading" accessibilityRole="header" style={[size.title, { color: textColors.onFill }]}>
              {title}
            </Text>
          </Rise>
        )}
        <Rise delay={260}>
          <Text variant="lead" style={[size.body, { color: 'rgba(255,255,255,0.94)' }]}>
            {body}
          </Text>
        </Rise>
        {note && (
          <Text variant="note" style={styles.note}>
            {note}
          </Text>
        )}
      </View>
    </View>
  );
}

function StoryMedia({ media, cardId }: { media: CardMedia; cardId: string }) {
  const { width, height } = useWindowDimensions();
  // Only a picture with an address gets the zoom below; other media, and a picture without one, go
  // to the shared block, which sets its own height.
  if (media.kind !== 'image' || !media.uri) {
    return (
      <View style={styles.media}>
        <MediaBlock media={media} cardId={cardId} />
      </View>
    );
  }
  // The height follows from the width and the aspect, 1.25 if unknown, but takes at most 52% of
  // the window to leave room for the texts. In a window of 390 by 844 the limit is 439: the
  // default aspect gives 354 / 1.25 = 283.2, while a tall picture of 0.75 would need 472 and is
  // cut to 439.
  const block = Math.min((width - 36) / (media.aspect ?? 1.25), Math.round(height * 0.52));
  return (
    <View style={[styles.media, { height: block }]}>
      <KenBurns uri={media.uri} scale={1.06} />
    </View>
  );
}

/**
 * Hidden overflow is what clips the media to the rounded corners.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 28, overflow: 'hidden', backgroundColor: surfaces.card, boxShadow: shadow.lift1 },
  texts: { gap: 10, padding: 22 },
  note: {
    borderRadius: 14,
    overflow: 'hidden',
    padding: 12,
    color: status.offline.ink,
    backgroundColor: status.offline.fill,
  },
  media: { borderRadius: 30, overflow: 'hidden', backgroundColor: 'rgba(255,255,255,0.14)' },
  rule: { width: 44, height: 5, borderRadius: 3, backgroundColor: textColors.onFill },
});
