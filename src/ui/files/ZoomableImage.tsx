import { use, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useZoom } from './useZoom';

interface Props {
  uri: string;
  label: string | undefined;
  closeLabel: string;
  onClose: () => void;
  /** It is no picture, or a damaged one. */
  onError?: () => void;
}

/** A picture over the whole screen, on black. */
export function ZoomableImage({ uri, label, closeLabel, onClose, onError }: Props) {
  const { gesture, style, measure } = useZoom();
  const [stage, setStage] = useState({ width: 0, height: 0 });
  const top = use(SafeAreaInsetsContext)?.top ?? 0;
  return (
    <GestureHandlerRootView style={styles.screen}>
      <GestureDetector gesture={gesture}>
        <View
          collapsable={false}
          style={[styles.stage, { direction: 'ltr' }]}
          onLayout={({ nativeEvent: { layout } }) => {
            const { width, height } = layout;
            setStage({ width, height });
            measure(width, height);
          }}
        >
          {stage.width > 0 && (
            <Animated.Image
              source={{ uri }}
              resizeMode="contain"
              // sharp when it is enlarged: the phone would keep no more pixels than the stage has
              resizeMethod="scale"
              accessible
              accessibilityLabel={label}
              onError={onError}
              style={[stage, style]}
            />
          )}
        </View>
      </GestureDetector>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={closeLabel}
        onPress={onClose}
        hitSlop={12}
        style={({ pressed }) => [styles.close, { top: top + 12 }, pressed && { opacity: 0.8 }]}
      >
        <Text fixed variant="heading" style={styles.cross}>
          ✕
        </Text>
      </Pressable>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000' },
  stage: { flex: 1, overflow: 'hidden' },
  close: {
    position: 'absolute',
    end: 16,
    width: 48,
    height: 48,
    borderRadius: 24,
    borderWidth: 2,
    borderColor: '#FFFFFF',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tokens.brand.red,
  },
  cross: { color: '#FFFFFF' },
});
