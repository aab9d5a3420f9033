/*
 * Draws a sheet at the bottom of the screen with one checkbox row for each brand option. It holds
 * no selection of its own: a tap reports the option's id through `onPick`, and the ticks change
 * when the parent passes new options. Picking does not close the sheet from here; that goes
 * through `onClose`, called by the backdrop or by the overlay's own close request.
 */
import { use } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Overlay } from '@/platform/overlay/Overlay';
import { Press } from '@/ui/button/Press';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { PressRow } from '@/ui/list/PressRow';
import { SheetsHidden } from '@/ui/sheet/SheetsHidden';
import { useLaysBare } from '@/ui/sheet/TapShield';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';

import { STORY } from './storyColors';

/**
 * One row of the list, with its tick already worked out by the parent.
 */
export interface BrandOption {
  /** Null stands for all brands. */
  readonly id: string | null;
  /**
   * Both the visible text and what a screen reader says for the row.
   */
  readonly label: string;
  readonly on: boolean;
}

interface Props {
  title: string;
  /**
   * Small print under the list. It stays in place while the options scroll.
   */
  note: string;
  options: readonly BrandOption[];
  /**
   * Gets the id of the tapped row whether it was ticked or not, so the parent decides if the tap
   * adds or removes it.
   */
  onPick: (id: string | null) => void;
  onClose: () => void;
}

/** Whose figures the stories tell. */
export function BrandSheet({ title, note, options, onPick, onClose }: Props) {
  // The inset is added to the panel's own 20, so with an inset of 34 the last line ends 54 above
  // the screen's edge.
  const { bottom } = useSafeAreaInsets();
  // While this is true the sheet stays mounted but is fully transparent, and the flag is passed on
  // to the overlay as well.
  const covered = use(SheetsHidden);
  useLaysBare();
  return (
    <Overlay label={title} covered={covered} onRequestClose={onClose}>
      <View {...hidden(covered)} style={[styles.screen, covered && styles.covered]}>
        <Press accessibilityLabel={title} onPress={onClose} style={styles.backdrop}>
          {null}
        </Press>
        <View accessibilityViewIsModal style={[styles.panel, { paddingBottom: bottom + 20 }]}>
          <View {...hidden()} style={styles.grab} />
          <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
            {title}
          </Text>
          <ScrollView style={styles.list}>
            {options.map(({ id, label, on }, at) => (
              <PressRow
                key={id}
                accessibilityRole="checkbox"
                accessibilityLabel={label}
                selected={on}
                onPress={() => onPick(id)}
                style={[styles.option, at > 0 && styles.next]}
              >
                <Text variant="body" weight="semibold" style={styles.label}>
                  {label}
                </Text>
                <View style={[styles.box, on && styles.on]}>
                  {on && <PulseIcon name="check" size={16} strokeWidth={2.6} color={STORY.ground} />}
                </View>
              </PressRow>
            ))}
          </ScrollView>
          <Text variant="caption" weight="regular" style={styles.note}>
            {note}
          </Text>
        </View>
      </View>
    </Overlay>
  );
}

/**
 * The backdrop fills the screen and comes before the panel, so the panel lies on top and takes its
 * own taps. `flexGrow: 0` keeps a short list from stretching the panel; a long one scrolls once
 * the panel reaches 85% of the height.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  covered: { opacity: 0 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.6)' },
  panel: {
    gap: 10,
    maxHeight: '85%',
    paddingTop: 10,
    paddingHorizontal: 20,
    borderTopStartRadius: 26,
    borderTopEndRadius: 26,
    backgroundColor: STORY.sheet,
  },
  grab: { alignSelf: 'center', width: 40, height: 5, borderRadius: 3, backgroundColor: STORY.seg },
  list: { flexGrow: 0 },
  ink: { color: STORY.ink },
  option: { minHeight: 54 },
  next: { borderTopWidth: 1, borderTopColor: STORY.chip },
  label: { flex: 1, color: STORY.ink },
  box: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 7,
    borderColor: STORY.ink3,
  },
  on: { borderColor: STORY.ink, backgroundColor: STORY.ink },
  note: { color: STORY.ink3 },
});
