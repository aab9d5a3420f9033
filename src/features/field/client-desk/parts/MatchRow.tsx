/*
 * Draws an existing client that resembles the one being added. The reason and the list status are
 * narrowed to known values before they are used to build translation keys. The tags gather in one
 * array, which feeds both the visible tags and the accessibility label, so the two agree in
 * content and order. A strong match turns the border, the background and the icon red.
 */
import { View } from 'react-native';

import { oneOf } from '@/core/feature/parse';
import { isolateNumber, isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { PressRow } from '@/ui/list/PressRow';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { joinA11y } from '@/ui/text/joinA11y';

import { formatDistance } from '../../base/distance';
import { Hint, Label } from '../../kit/captions';
import { clientDisplayName } from '../../kit/clientWords';
import { type Tone, TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Onward } from '../../kit/Onward';
import { Tag } from '../../kit/Tag';
import type { ClientMatch } from '../data/clientMatches';

/**
 * Keyed by the narrowed status, so each value that MatchRow can arrive at has a tone.
 */
const STATUS_TONES = { mine: 'green', waiting: 'amber', not_mine: 'gray' } as const;

export function MatchRow({ match, onPress }: { match: ClientMatch; onPress: () => void }) {
  const t = useT();
  const { strong, distance_m: distance } = match;
  // The Arabic name is asked for whatever language the app is in, unlike ListRow, which follows
  // the context.
  const name = isolateText(clientDisplayName(match, 'ar'));
  const meta = joined(...[match.speciality, match.area, match.province].map((part) => part && isolateText(part)));
  // An unknown reason is not an error; it just gets no tag.
  const reason = oneOf(match.reason, ['same_phone', 'same_name_province']);
  // A missing or unknown status counts as 'not_mine', so there is a status tag in every case.
  const status = oneOf(match.list_status, ['mine', 'waiting']) ?? 'not_mine';
  const tags: { label: string; tone: Tone }[] = [{ label: t(`addClient.match.${status}`), tone: STATUS_TONES[status] }];
  // Compared with null, so a match at 0 metres still shows its distance. Each unshift puts its tag
  // in front, hence a match with all three reads reason, distance, status.
  if (distance !== null) tags.unshift({ label: isolateNumber(formatDistance(distance)), tone: 'gray' });
  if (reason) tags.unshift({ label: t(`addClient.match.reason.${reason}`), tone: 'red' });
  return (
    <PressRow
      accessibilityLabel={joinA11y(name, meta, ...tags.map(({ label }) => label))}
      onPress={onPress}
      style={[look.plate, look.row, strong && { borderColor: TONES.red.fg, backgroundColor: '#FFF7F7' }]}
    >
      <GlassIcon
        name={strong ? 'alert-circle' : 'person-circle-outline'}
        size={22}
        color={TONES[strong ? 'red' : 'gray'].fg}
      />
      <View style={[look.grow, { gap: 2 }]}>
        <Label text={name} />
        <Hint text={meta} />
        <View style={look.wrap}>
          {tags.map((tag) => (
            <Tag key={tag.label} {...tag} />
          ))}
        </View>
      </View>
      <Onward />
    </PressRow>
  );
}
