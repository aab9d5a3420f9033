/*
 * Lays out one pressable line for a member of the roster: initials, name, a line of detail, an
 * optional tag and an arrow. The caller decides what the detail and the tag say, so the same row
 * serves several lists, while the row itself builds the path to open from the roster entry's id.
 */
import { StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { isolateText } from '@/core/format/bidi';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { Hint, Label } from '../../kit/captions';
import { type Tone, TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Onward } from '../../kit/Onward';
import { Tag } from '../../kit/Tag';
import { repPagePath } from '../../links';
import type { RosterRow } from '../data/useTeamRoster';
import { initialsOf } from '../model/initialsOf';

/**
 * A null tag leaves the place empty, and the spoken label then gets no third part.
 */
interface Props {
  rep: RosterRow;
  sub: string;
  tag: { readonly label: string; readonly tone: Tone } | null;
}

/** A representative's row, which opens their page. */
export function RepRow({ rep, sub, tag }: Props) {
  const nav = useNav();
  // The isolated name is for display and for the spoken label; the initials are taken from the raw
  // name, so that no direction mark can end up among its letters.
  const name = isolateText(rep.full_name);
  return (
    <PressRow
      accessibilityLabel={joinA11y(name, sub, tag?.label)}
      onPress={() => nav.open(repPagePath(rep.rep_id))}
      style={styles.row}
    >
      <View aria-hidden style={styles.avatar}>
        <Text fixed variant="meta" weight="bold" style={look.soft}>
          {initialsOf(rep.full_name)}
        </Text>
      </View>
      <View style={styles.words}>
        <Label text={name} />
        <Hint text={sub} />
      </View>
      {tag && <Tag {...tag} />}
      <Onward />
    </PressRow>
  );
}

/**
 * The zero minimum width lets the words shrink beside the tag and the arrow instead of pushing
 * them out.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, gap: 10 },
  avatar: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 36,
    height: 36,
    borderRadius: 18,
    backgroundColor: TONES.gray.bg,
  },
  words: { flex: 1, alignItems: 'flex-start', minWidth: 0 },
});
