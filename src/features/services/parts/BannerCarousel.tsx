import { useState } from 'react';
import { Platform, ScrollView, StyleSheet, View } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { BannerSlide } from '../model/bannerSlides';
import { Slide } from './Slide';

interface Props {
  slides: readonly BannerSlide[];
  onOpen: (target: string) => void;
}

/** What should not be overlooked. It moves only when it is swiped. */
export function BannerCarousel({ slides, onOpen }: Props) {
  const [first, second] = slides;
  if (!first) return null;
  return (
    <View style={styles.place}>
      {second ? <Pager slides={slides} onOpen={onOpen} /> : <Slide slide={first} onOpen={onOpen} />}
    </View>
  );
}

/** From right to left the browser counts down from 0, and the phone still measures from the left edge. */
function pageAt(offset: number, width: number, last: number): number {
  const pages = Math.min(last, Math.round(Math.abs(offset) / width));
  return isRtl() && Platform.OS !== 'web' ? last - pages : pages;
}

function Pager({ slides, onOpen }: Props) {
  const [width, setWidth] = useState(0);
  const [page, setPage] = useState(0);
  const last = slides.length - 1;
  return (
    <View onLayout={({ nativeEvent }) => setWidth((known) => Math.round(nativeEvent.layout.width) || known)}>
      {width === 0 ? (
        slides[0] && <Slide slide={slides[0]} onOpen={onOpen} />
      ) : (
        <ScrollView
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          // not at the end of the swipe: the browser never tells of that
          onScroll={({ nativeEvent }) => setPage(pageAt(nativeEvent.contentOffset.x, width, last))}
          scrollEventThrottle={48}
        >
          {slides.map((slide) => (
            <View key={slide.key} style={{ width, flexGrow: 1 }}>
              <Slide slide={slide} onOpen={onOpen} />
            </View>
          ))}
        </ScrollView>
      )}
      <View {...hidden()} testID="page-dots" style={styles.dots}>
        {slides.map(({ key }, at) => (
          <View key={key} style={[styles.dot, at === Math.min(page, last) && styles.current]} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { marginTop: 20 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6, marginTop: 10 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: tokens.flat.dotIdle },
  current: { width: 18, backgroundColor: tokens.flat.charcoal },
});
