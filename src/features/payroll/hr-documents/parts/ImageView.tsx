/*
 * Shows one image, fitted to the width and zoomable up to four times, in a scrolling page. The
 * frame starts with an assumed shape and takes the real one after loading; a load failure is
 * handed to the caller.
 */
import { useState } from 'react';
import { Image, ScrollView, StyleSheet } from 'react-native';

/** React Native's own image: `platform/photo` would keep a readable copy in its disk cache. */
export function ImageView({ uri, label, onError }: { uri: string; label: string; onError: () => void }) {
  // Width divided by height, used until the image has loaded. Without a ratio the image would have
  // no height, as its style sets only the width.
  const [aspectRatio, setAspectRatio] = useState(0.75);
  return (
    <ScrollView minimumZoomScale={1} maximumZoomScale={4} contentContainerStyle={styles.page}>
      <Image
        source={{ uri }}
        accessible
        accessibilityRole="image"
        accessibilityLabel={label}
        resizeMode="contain"
        onError={onError}
        onLoad={({ nativeEvent }) => {
          // the browser's event has no size
          const { width = 0, height = 0 } = (nativeEvent.source as typeof nativeEvent.source | undefined) ?? {};
          // Keeps the assumed ratio when a side is missing or zero, which would give a useless
          // ratio. An image of 3000 by 2000 sets 1.5.
          if (width > 0 && height > 0) setAspectRatio(width / height);
        }}
        style={[styles.image, { aspectRatio }]}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', padding: 16 },
  image: { width: '100%', borderRadius: 8 },
});
