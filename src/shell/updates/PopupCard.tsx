import type { ReactNode } from 'react';
import { ActivityIndicator, Modal, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { gradient } from '@/platform/gradient';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { useCardEntrance } from './useCardEntrance';

/** The red of the start picture, which is not the one of the app's buttons. */
const RED = '#D11A29';
const DARK_RED = '#9E0712';

interface Props {
  /** Drawn in the red tile over the card's top edge. */
  tile: ReactNode;
  square?: boolean;
  /** The tile's content turns into its place. */
  spinTile?: boolean;
  chip?: string | null;
  title: string;
  body: string;
  cta: string;
  onCta: () => void;
  busy?: boolean;
  /** Small print below the button. */
  fine?: string;
  secondary?: string;
  /** The phone's back button does the same. Without it the card stays. */
  onSecondary?: () => void;
}

/** A card in the middle of the screen, over everything else, sheets and the lock included. */
export function PopupCard({ tile, square = false, spinTile = false, chip, title, body, onSecondary, ...rest }: Props) {
  const entrance = useCardEntrance(spinTile);
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={onSecondary} aria-label={title}>
      <Animated.View {...hidden()} style={[StyleSheet.absoluteFill, styles.backdrop, entrance.backdrop]} />
      <ScrollView contentContainerStyle={styles.page} alwaysBounceVertical={false}>
        {/* a browser gives the focus to the first that can take it: not to the button, which would seem chosen */}
        <Animated.View accessibilityViewIsModal tabIndex={-1} style={[styles.card, entrance.card]}>
          <View {...hidden()} style={[styles.tilePlace, { top: square ? -46 : -58 }]}>
            <Animated.View style={[styles.tile, square ? styles.square : styles.wide, entrance.tile]}>
              <Animated.View style={entrance.tileContent}>{tile}</Animated.View>
            </Animated.View>
          </View>
          {chip ? <Chip text={chip} /> : null}
          <Text variant="title" accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          <Text variant="para" style={styles.body}>
            {body}
          </Text>
          <Actions {...rest} onSecondary={onSecondary} />
        </Animated.View>
      </ScrollView>
    </Modal>
  );
}

function Chip({ text }: { text: string }) {
  return (
    <View style={styles.chip}>
      <View style={styles.dot} />
      <Text variant="label" weight="semibold" style={styles.chipText}>
        {text}
      </Text>
    </View>
  );
}

function Actions({
  cta,
  onCta,
  busy = false,
  fine,
  secondary,
  onSecondary,
}: Pick<Props, 'cta' | 'onCta' | 'busy' | 'fine' | 'secondary' | 'onSecondary'>) {
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={cta}
        aria-busy={busy}
        onPress={busy ? undefined : onCta}
        style={({ pressed }) => [styles.cta, pressed && !busy && { backgroundColor: DARK_RED }]}
      >
        {busy ? (
          <ActivityIndicator color={tokens.textColors.onFill} />
        ) : (
          <Text variant="bodyLarge" weight="bold" style={styles.ctaText}>
            {cta}
          </Text>
        )}
      </Pressable>
      {secondary && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={secondary}
          onPress={onSecondary}
          style={({ pressed }) => [styles.secondary, pressed && { opacity: 0.6 }]}
        >
          <Text variant="body" weight="semibold" style={styles.secondaryText}>
            {secondary}
          </Text>
        </Pressable>
      )}
      {fine && (
        <Text variant="caption" style={styles.fine}>
          {fine}
        </Text>
      )}
    </>
  );
}

const centred = { textAlign: 'center' } as const;
const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(30,8,10,0.66)' },
  // room for the tile above the card, and as much below it
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 22, paddingVertical: 84 },
  card: {
    alignItems: 'center',
    width: '100%',
    maxWidth: 400,
    paddingTop: 74,
    paddingHorizontal: 24,
    paddingBottom: 22,
    borderRadius: 28,
    outlineStyle: 'solid',
    outlineWidth: 0,
    backgroundColor: tokens.surfaces.card,
    boxShadow: '0 30px 60px -18px rgba(30,0,4,0.55)',
  },
  tilePlace: { position: 'absolute', start: 0, end: 0, alignItems: 'center' },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: RED,
    ...gradient(`radial-gradient(circle at 30% 15%, #EC3442 0%, ${RED} 55%, ${DARK_RED} 100%)`),
    boxShadow: 'inset 0 1px 0 rgba(255,255,255,0.35), 0 18px 30px -12px rgba(120,4,14,0.6)',
  },
  square: { width: 92, height: 92, borderRadius: 26 },
  wide: { width: 150, height: 108, borderRadius: 28 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderRadius: 999,
    backgroundColor: '#FBE7E9',
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: RED },
  chipText: { color: DARK_RED },
  title: { ...centred, marginTop: 12, marginBottom: 8, color: '#17181B' },
  body: { ...centred, color: '#4A4A52' },
  cta: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 52,
    marginTop: 20,
    paddingHorizontal: 16,
    borderRadius: 16,
    backgroundColor: RED,
  },
  ctaText: { ...centred, color: tokens.textColors.onFill },
  secondary: { alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', minHeight: 44, marginTop: 6 },
  secondaryText: { ...centred, color: '#4A4A52' },
  fine: { ...centred, marginTop: 10, color: '#6B6B72' },
});
