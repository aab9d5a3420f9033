import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CheckBox } from './CheckBox';
import { Chip } from './Chip';
import { RAISED_SKIN } from './Chips';
import { SearchField } from './SearchField';

interface Person {
  readonly id: string;
  readonly name: string;
}

export interface PeopleChoice {
  readonly label: string;
  /** Such as "3 chosen". */
  readonly count: string | null;
  readonly searchLabel: string;
  /** Lines below the search: a note, the limit, "nobody found". */
  readonly notes: readonly string[];
  readonly chosen: readonly (Person & { readonly removeLabel: string })[];
  /** The few best: all of them are drawn. */
  readonly results: readonly (Person & { readonly meta?: string | null; readonly selected: boolean })[];
  /** Nobody more can be added. */
  readonly full: boolean;
}

interface Props {
  people: PeopleChoice;
  query: string;
  onQuery: (text: string) => void;
  onToggle: (id: string) => void;
}

/** Several colleagues, found by name. */
export function PeoplePicker({ people, query, onQuery, onToggle }: Props) {
  const { label, count, searchLabel, notes, chosen, results, full } = people;
  return (
    <View style={styles.picker}>
      <Text variant="label" style={styles.quiet}>
        {count ? `${label} · ${count}` : label}
      </Text>
      {chosen.length > 0 && (
        <View style={styles.chosen}>
          {chosen.map(({ id, name, removeLabel }) => (
            <Chip
              key={id}
              accessibilityRole="button"
              accessibilityLabel={removeLabel}
              label={name}
              skin={RAISED_SKIN}
              after={<LeaveIcon name="cross" size={14} color={textColors.secondary} />}
              onPress={() => onToggle(id)}
            />
          ))}
        </View>
      )}
      <SearchField placeholder={searchLabel} value={query} onChange={onQuery} />
      {notes.map((note) => (
        <Text key={note} variant="meta" style={styles.quiet}>
          {note}
        </Text>
      ))}
      {results.length > 0 && (
        <PulseCard>
          {results.map(({ id, name, meta, selected }, at) => (
            <PressRow
              key={id}
              accessibilityRole="checkbox"
              accessibilityLabel={joinA11y(name, meta)}
              selected={selected}
              disabled={full && !selected}
              onPress={() => onToggle(id)}
              style={[styles.row, at > 0 && styles.next, full && !selected && styles.off]}
            >
              <CheckBox on={selected} />
              <View style={styles.words}>
                <Text variant="body" style={styles.name}>
                  {name}
                </Text>
                {meta ? (
                  <Text variant="meta" style={styles.quiet}>
                    {meta}
                  </Text>
                ) : null}
              </View>
            </PressRow>
          ))}
        </PulseCard>
      )}
    </View>
  );
}

const { textColors, line } = tokens;
const styles = StyleSheet.create({
  picker: { gap: 8 },
  chosen: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  row: { minHeight: 52, paddingHorizontal: 14, paddingVertical: 8 },
  next: { borderTopWidth: 1, borderTopColor: line.hair },
  off: { opacity: 0.5 },
  words: { flex: 1 },
  name: { color: textColors.primary },
  quiet: { color: textColors.secondary },
});
