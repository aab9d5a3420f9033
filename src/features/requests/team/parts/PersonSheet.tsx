/*
 * Shows a sheet in which one person is picked from a searchable list. The outer component only
 * frames the title, while the inner one reads the people, holds the search text and turns both
 * into rows. Without data it shows a spinner, or a line of words about the failure. With data it
 * shows the matching rows, or a line that says why there are none.
 */
import { type ReactNode, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { isWithdrawn } from '@/core/feature/failureOf';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { run } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { SearchBox } from '@/ui/form/SearchBox';
import { PressRow } from '@/ui/list/PressRow';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { TextPill } from '@/ui/status/TextPill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { fetchPeople } from '../data/people';
import type { TeamPerson } from '../data/teamRequest';
import { personMeta, searchPeople } from '../model/teamFormVM';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  /**
   * Picking does not close the sheet: the person is handed over whole, and the caller has to set
   * `visible` to false itself.
   */
  onPick: (person: TeamPerson) => void;
  onClose: () => void;
}

/** Whom the request is about. The people are read when the sheet is first opened. */
export function PersonSheet({ ctx, visible, onPick, onClose }: Props) {
  const title = ctx.t('team_request.person');
  return (
    <PulseSheet visible={visible} accessibilityLabel={title} onClose={onClose} scroll persistTaps>
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
          {title}
        </Text>
        <People ctx={ctx} onPick={onPick} />
      </SheetBody>
    </PulseSheet>
  );
}

function People({ ctx, onPick }: Pick<Props, 'ctx' | 'onPick'>): ReactNode {
  const { t } = ctx;
  const [query, setQuery] = useState('');
  const { phase, data: people, failure, reload } = useScreenRead(fetchPeople);
  // Data is looked at before the phase, so people who were read once stay on the screen whatever a
  // later read is doing or how it ended.
  if (!people) {
    if (phase === 'loading')
      return (
        <ActivityIndicator
          accessibilityLabel={t('team_request.people_loading')}
          color={tokens.brand.trust}
          style={styles.wait}
        />
      );
    // Forbidden is asked first and decides the text even where both flags hold. It is also the one
    // case without a retry button. If there is no failure to name, the text is the general
    // `failed`, with the button.
    const isForbidden = failure !== null && isWithdrawn(failure);
    const isOffline = failure?.kind === 'offline';
    return (
      <>
        <Words text={t(`team_request.people_${isForbidden ? 'forbidden' : isOffline ? 'offline' : 'failed'}`)} />
        {!isForbidden && <GhostButton label={t('today.try_again')} onPress={() => void reload()} />}
      </>
    );
  }
  // An empty result has two meanings: with 40 people read and none matching, the text is
  // `no_match`, and with an empty list from the start it is `none`.
  const found = searchPeople(people, query);
  return (
    <>
      <SearchBox value={query} onChange={setQuery} placeholder={t('team_request.people_search')} />
      {found.length === 0 && <Words text={t(`team_request.people_${people.length > 0 ? 'no_match' : 'none'}`)} />}
      <View>
        {found.map((person, at) => (
          <PersonRow key={person.id} ctx={ctx} person={person} isFirst={at === 0} onPress={() => onPick(person)} />
        ))}
      </View>
    </>
  );
}

/**
 * The live region lets Android's screen reader speak these words when they appear, for example
 * when typing leaves no match and the focus is still in the search box.
 */
const Words = ({ text }: { text: string }) => (
  <Text variant="meta" accessibilityLiveRegion="polite" style={styles.quiet}>
    {text}
  </Text>
);

interface RowProps {
  ctx: ViewContext;
  person: TeamPerson;
  /**
   * The line between rows is a top border, left out on the first: three rows show two lines.
   */
  isFirst: boolean;
  onPress: () => void;
}

function PersonRow({ ctx, person, isFirst, onPress }: RowProps) {
  const name = run(person.name, ctx.lang);
  const meta = personMeta(ctx, person);
  const direct = person.direct ? tx(ctx, 'team_request.direct') : null;
  return (
    <PressRow accessibilityLabel={joinA11y(name, meta)} onPress={onPress} style={[styles.row, !isFirst && styles.next]}>
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={2} style={styles.ink}>
          {name}
        </Text>
        {meta ? (
          <Text variant="caption" numberOfLines={2} style={styles.quiet}>
            {meta}
          </Text>
        ) : null}
      </View>
      {direct && <TextPill text={direct} {...tokens.status.info} />}
    </PressRow>
  );
}

const { primary, secondary } = tokens.textColors;
const styles = StyleSheet.create({
  ink: { color: primary },
  quiet: { color: secondary },
  wait: { paddingVertical: 24 },
  row: { minHeight: 56, paddingVertical: 8 },
  next: { borderTopWidth: 1, borderTopColor: tokens.line.hair },
  words: { flex: 1, gap: 2 },
});
