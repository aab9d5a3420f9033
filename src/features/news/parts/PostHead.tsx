/*
 * Draws the top of a post: pills for kind and status, a warning banner, the title with its
 * calendar leaf, the author, and the audience. Kind and title are drawn for every post, and the
 * other parts only when the view model has them. The banner has the alert role, so that assistive
 * technology can treat it as urgent, and the leaf is read as a single label of weekday, day and
 * month.
 */
import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { DateChip } from '@/ui/form/DateChip';
import { Avatar } from '@/ui/people/Avatar';
import { Note } from '@/ui/status/Note';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { DetailVM } from '../model/detailVM';
import { RowText } from './RowText';

/** What a post is, who wrote it, and for whom. */
export const PostHead = ({ vm: { kind, status, banner, title, chip, author, audience } }: { vm: DetailVM }) => (
  <>
    <View style={styles.pills}>
      <Pill pill={kind} />
      {status && <Pill pill={status} />}
    </View>
    {banner && (
      <View accessibilityRole="alert">
        <Note tone="danger" title={banner.title} text={banner.body} />
      </View>
    )}
    <View style={styles.line}>
      <Text variant="title" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {chip && (
        // the leaf itself says nothing to a screen reader
        <View accessible accessibilityRole="image" accessibilityLabel={`${chip.weekday} ${chip.day} ${chip.month}`}>
          <DateChip chip={chip} size="big" />
        </View>
      )}
    </View>
    {author && (
      <View style={styles.line}>
        <Avatar initials={author.initials} person={author.person} size={42} radius={21} />
        <RowText title={author.name} meta={author.byline} />
      </View>
    )}
    {audience && (
      <View style={styles.pills}>
        <Pill pill={{ tone: 'blue', icon: 'users', label: audience }} />
      </View>
    )}
  </>
);

/**
 * Pills wrap onto a new row when they do not fit. The title takes the width that the leaf leaves
 * over, so a long one breaks into lines beside it.
 */
const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { ...rtlText, flex: 1, color: tokens.textColors.primary },
});
