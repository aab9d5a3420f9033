/*
 * Draws one person as a pressable row with initials, name, reason and a status pill, and hands the
 * whole person view back when pressed. The same row serves people in a list and, with a label in
 * place of the name, the viewer's own month. The row carries one accessibility label joined from
 * its texts, so a text added to the layout has to be added there as well.
 */
import { StyleSheet, View } from 'react-native';

import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { TodayAvatar } from '@/ui/people/TodayAvatar';
import { SmallPill } from '@/ui/read/cells/SmallPill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { PersonView } from '../model/personVM';

interface Props {
  person: PersonView;
  /** In place of the name. */
  label?: string;
  onOpen: (person: PersonView) => void;
}

/** Somebody's month in a row. */
export function PersonRow({ person, label, onOpen }: Props) {
  const { initials, trialShort, reason, tone, rowPill } = person;
  // Only a missing label falls back to the name; an empty string would be used as it is. The
  // initials stay the person's either way.
  const name = label ?? person.name;
  return (
    <PressRow
      accessibilityLabel={joinA11y(name, trialShort, reason, rowPill)}
      onPress={() => onOpen(person)}
      style={styles.row}
    >
      <TodayAvatar initials={initials} tone="stone" size={36} ring={0} dot={false} />
      <View style={styles.words}>
        <View style={styles.line}>
          <Text variant="body" weight="semibold" numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {trialShort && <SmallPill tone="blue" text={trialShort} />}
        </View>
        <Text variant="meta" numberOfLines={2} style={styles.quiet}>
          {reason}
        </Text>
        <View style={styles.line}>
          <SmallPill tone={tone} text={rowPill} />
        </View>
      </View>
      <Chevron />
    </PressRow>
  );
}

const { textColors } = tokens;
/**
 * The name may shrink, so a long one is cut and leaves room for the trial pill beside it.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: 12, paddingHorizontal: 16 },
  words: { flex: 1, minWidth: 0, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1, color: textColors.primary },
  quiet: { color: textColors.secondary },
});
