/*
 * Draws a course in a list in two forms: as a row in a shared card, or as a card of its own with a
 * picture. Both make the whole surface one tap target with the label from the view model, and both
 * end in `RowMark`. They hold no state and take their texts ready from `CourseLine`.
 */
import { StyleSheet, View } from 'react-native';

import { Photo } from '@/platform/photo/Photo';
import { CardSlice } from '@/ui/list/CardSlice';
import { PulseCard } from '@/ui/list/PulseCard';
import { Hair } from '@/ui/read/cells/Hair';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import { Bar } from '../../kit/Bar';
import { Glyph } from '../../kit/Glyph';
import { themeScrim } from '../../kit/theme';
import type { CourseLine } from '../model/coursesVM';
import { Chev, NoteLine, type Open, Tap } from './pieces';

interface Props {
  vm: CourseLine;
  onOpen: Open;
}

/**
 * A pill takes the place of the chevron, so a row never shows both.
 */
const RowMark = ({ pill }: Pick<CourseLine, 'pill'>) => (pill ? <Pill pill={pill} /> : <Chev />);

/**
 * `first` and `last` tell the slice where it sits in the run of rows, and the first row has no
 * hairline above it.
 */
export const CourseCell = ({ vm, first, last, onOpen }: Props & { first: boolean; last: boolean }) => (
  <CardSlice first={first} last={last}>
    <Hair show={!first} />
    <Tap target={vm.target} onOpen={onOpen} label={vm.a11y}>
      <View style={styles.row}>
        <Glyph icon={vm.icon} tone={vm.tone} size={38} />
        <View style={styles.texts}>
          <Text variant="label" weight="semibold" numberOfLines={2} style={{ color: textColors.primary }}>
            {vm.title}
          </Text>
          {vm.meta ? (
            <Text variant="caption" numberOfLines={1} style={{ color: textColors.secondary }}>
              {vm.meta}
            </Text>
          ) : null}
          <NoteLine text={vm.note} />
        </View>
        <RowMark pill={vm.pill} />
      </View>
    </Tap>
  </CardSlice>
);

/** A course with a picture, as a card of its own. */
export function CoverCourseCell({ vm, cover, onOpen }: Props & { cover: string }) {
  // The cover comes as a separate prop typed as a plain string, so the caller has to settle that
  // there is a picture before choosing this cell.
  const { title, meta, theme, pill, note, fill } = vm;
  // The scrim follows the photo so that it lies between the picture and the white text. `fill` is
  // compared with null, so a course at 0 still shows an empty bar; with no pill, note or fill the
  // whole footer goes, and the chevron with it.
  return (
    <Tap target={vm.target} onOpen={onOpen} label={vm.a11y}>
      <PulseCard style={styles.card}>
        <View style={styles.picture}>
          <Photo uri={cover} fadeMs={180} style={StyleSheet.absoluteFill} />
          <GradientFill stops={themeScrim(theme)} />
          <Text variant="sheetTitle" numberOfLines={2} style={{ color: textColors.onFill }}>
            {title}
          </Text>
          {meta ? (
            <Text variant="caption" numberOfLines={1} style={{ color: 'rgba(255,255,255,0.92)' }}>
              {meta}
            </Text>
          ) : null}
        </View>
        {(pill || note || fill !== null) && (
          <View style={styles.footer}>
            {fill !== null && <Bar fill={fill} height={6} track="#EFEDE8" colors={['#3E9A70', '#16573A']} />}
            <View style={styles.end}>
              <View style={styles.texts}>
                <NoteLine text={note} />
              </View>
              <RowMark pill={pill} />
            </View>
          </View>
        )}
      </PulseCard>
    </Tap>
  );
}

const { textColors } = tokens;
const row = { flexDirection: 'row', alignItems: 'center', gap: 12 } as const;
/**
 * `overflow: 'hidden'` keeps the square photo inside the card's corners, and `flex-end` sets the
 * texts at the bottom of the picture. `row` is shared by the list row and the footer's end line.
 */
const styles = StyleSheet.create({
  row: { ...row, minHeight: 66, paddingVertical: 12, paddingHorizontal: 14 },
  texts: { flex: 1, gap: 2 },
  card: { overflow: 'hidden' },
  picture: { height: 168, justifyContent: 'flex-end', gap: 2, padding: 16, backgroundColor: '#2A2B30' },
  footer: { gap: 12, padding: 14 },
  end: row,
});
