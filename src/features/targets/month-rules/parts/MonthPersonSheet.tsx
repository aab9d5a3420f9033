/*
 * Shows one person's month in a sheet and holds back navigation until that sheet has closed.
 * Choosing a rule stores the target screen and hides the sheet; once PulseSheet reports that it
 * has closed, the stored target goes to the parent through onClosed. Nothing here makes the sheet
 * visible again, so the parent has to unmount it before it can be opened anew.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { stripIsolates } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { strongVisitsScreen } from '../../links';
import type { MonthRules } from '../data/monthRules';
import type { MetricView } from '../model/metricVM';
import type { PersonView } from '../model/personVM';
import { canOpenStrongVisits } from '../model/strongVisitsVM';
import { PersonMonth } from './PersonMonth';

interface Props {
  ctx: ViewContext;
  rules: MonthRules;
  person: PersonView;
  /** With the page that was chosen in it, which must not open under the sheet. */
  onClosed: (next: string | null) => void;
}

/** One person's month, over the list of all. */
export function MonthPersonSheet({ ctx, rules: { month, final, scope, me }, person, onClosed }: Props) {
  // Stays null when the sheet is simply dismissed, which tells the parent to go nowhere.
  const [next, setNext] = useState<string | null>(null);
  const [visible, setVisible] = useState(true);
  // Without the isolate characters, as it goes into a screen address and an accessibility label;
  // the header shows person.name as it came.
  const name = stripIsolates(person.name);

  // Returns a handler or null, and null leaves the rule's block unpressable. Without me, the check
  // gets null as the viewer's employee id.
  function opens(rule: MetricView): (() => void) | null {
    if (!canOpenStrongVisits(rule, scope, person.id, me?.employee_id ?? null)) return null;
    return () => {
      // Both updates land in one render, so the target is already stored when the sheet starts to
      // close.
      setNext(strongVisitsScreen(person.id, month, name));
      setVisible(false);
    };
  }
  const header = (
    <View style={styles.head}>
      <View style={styles.words}>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.name}>
          {person.name}
        </Text>
        {person.sub ? (
          <Text variant="meta" style={styles.quiet}>
            {person.sub}
          </Text>
        ) : null}
      </View>
      <Pill pill={{ tone: person.tone, label: person.statusLabel }} />
    </View>
  );
  return (
    <PulseSheet
      scroll
      visible={visible}
      accessibilityLabel={name}
      header={header}
      onClose={() => setVisible(false)}
      onClosed={() => onClosed(next)}
    >
      <SheetBody>
        <PersonMonth ctx={ctx} person={person} month={month} final={final} opens={opens} />
      </SheetBody>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, minWidth: 0 },
  name: { color: tokens.textColors.primary },
  quiet: { color: tokens.textColors.secondary },
});
