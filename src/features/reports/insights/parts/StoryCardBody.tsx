/*
 * Lays out one finished story: heading, big figure, message, progress track, text, ranked rows and
 * the rule, each optional part drawn when it is there. The words sit in a scroll view that
 * measures itself, while the button to the sales tool stays fixed below it. For a screen reader
 * all the words are one element that reads the story's prepared sentence and offers next and
 * previous as actions. Taps and actions are handed to the parent, which owns the position.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';

import type { StoryCta } from '../model/cta';
import type { BigFigure, StoryTrack } from '../model/story';
import type { StoryCard } from '../model/storyCards';
import { STORY } from './storyColors';
import { StoryRowView } from './StoryRowView';

interface Props {
  ctx: ViewContext;
  story: StoryCard;
  /**
   * Gets the whole target and not just its tool, so the parent needs no second lookup.
   */
  onCta: (cta: StoryCta) => void;
  /** For screen readers, which cannot tap one side of the page. */
  onStep: (to: 'next' | 'prev') => void;
}

/** All that a story says. It scrolls only when it has to: otherwise a swipe down would no longer close it. */
export function StoryCardBody({ ctx, story, onCta, onStep }: Props) {
  // The button is kept outside the element that holds the words: inside it, a screen reader could
  // not reach it on its own.
  const { kick, big, msg, body, track, rows, rule, cta } = story;
  // Height of the visible area, set on layout. Both heights start at 0, so scrolling is off until
  // they are measured.
  const [room, setRoom] = useState(0);
  // Height of the content, which grows to fill the area at least. One point of slack absorbs
  // rounding: 600.5 in a room of 600 does not scroll, 602 does.
  const [height, setHeight] = useState(0);
  // An action with any name but "prev" steps forward.
  return (
    <>
      <ScrollView
        style={styles.fill}
        scrollEnabled={height > room + 1}
        showsVerticalScrollIndicator={false}
        onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
        onContentSizeChange={(_width, tall) => setHeight(tall)}
        contentContainerStyle={styles.words}
      >
        <View
          accessible
          accessibilityLabel={story.a11y}
          accessibilityActions={[
            { name: 'next', label: ctx.t('insights.next') },
            { name: 'prev', label: ctx.t('insights.previous') },
          ]}
          onAccessibilityAction={({ nativeEvent }) => onStep(nativeEvent.actionName === 'prev' ? 'prev' : 'next')}
          style={styles.words}
        >
          <Text variant="heading" style={styles.ink}>
            {kick}
          </Text>
          {big && <Big figure={big} />}
          {msg && (
            <Text variant="bodyLarge" style={styles.ink}>
              {msg}
            </Text>
          )}
          {track && <Progress track={track} />}
          {body && (
            <Text variant="body" style={styles.quiet}>
              {body}
            </Text>
          )}
          {rows.map(({ key, ...row }) => (
            <StoryRowView key={key} {...row} />
          ))}
          {rule && (
            <Text variant="caption" weight="regular" style={styles.rule}>
              <Text variant="caption" weight="semibold" style={styles.rule}>
                {ctx.t('insights.how_worked_out')}
              </Text>
              {` ${rule}`}
            </Text>
          )}
        </View>
      </ScrollView>
      {cta && (
        <Press
          accessibilityLabel={ctx.t(`insights.cta_${cta.tool}`)}
          dim={0.8}
          onPress={() => onCta(cta)}
          style={styles.cta}
        >
          <Text variant="bodyLarge" style={styles.ctaText}>
            {ctx.t(`insights.cta_${cta.tool}`)}
          </Text>
        </Press>
      )}
    </>
  );
}

/** The number and its sign stay side by side in either direction. */
const Big = ({ figure: { value, unit } }: { figure: BigFigure }) => (
  <Figure maxFontSizeMultiplier={1.3} size={52} color={STORY.ink} numberOfLines={1} adjustsFontSizeToFit>
    {/^[\d+−]/.test(value) ? isolateNumber(value + (unit ?? '')) : value}
  </Figure>
);

/**
 * The mark is held at 99% so that at 100 it does not start beyond the track's end. It is placed
 * with `start`, which follows the reading direction. A missing caption still leaves an empty text,
 * so the right one keeps its side when the left one is null.
 */
const Progress = ({ track: { fill, mark, left, right } }: { track: StoryTrack }) => (
  <View style={styles.progress}>
    <View {...hidden()} style={styles.track}>
      <View style={[styles.fillBar, { width: `${fill}%` }]} />
      <View style={[styles.mark, { start: `${Math.min(mark, 99)}%` }]} />
    </View>
    <View style={styles.captions}>
      <Text narrow variant="caption" style={styles.quiet}>
        {left}
      </Text>
      <Text narrow variant="caption" style={styles.quiet}>
        {right}
      </Text>
    </View>
  </View>
);

/**
 * `words` is used for the scroll content and for the element inside it, so both fill the area when
 * the story is short. The mark reaches 4 above and below the track, which makes it 18 tall against
 * 10; hiding the track's overflow would cut it off.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  words: { flexGrow: 1, gap: 8 },
  ink: { color: STORY.ink },
  quiet: { color: STORY.ink2 },
  rule: { color: STORY.ink3 },
  progress: { gap: 8, paddingVertical: 8 },
  track: { height: 10, borderRadius: 5, backgroundColor: STORY.seg },
  fillBar: { height: 10, borderRadius: 5, backgroundColor: STORY.ink },
  mark: { position: 'absolute', top: -4, bottom: -4, width: 3, borderRadius: 2, backgroundColor: STORY.down },
  captions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 },
  cta: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 50,
    marginTop: 10,
    paddingHorizontal: 20,
    borderRadius: 25,
    backgroundColor: STORY.ink,
  },
  ctaText: { color: STORY.ground },
});
