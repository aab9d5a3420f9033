import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { formatDateTime } from '@/core/format/dates';
import { unbroken } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { withQuery } from '@/core/net/paths';
import { openLink } from '@/platform/links/openLink';
import { PressRow } from '@/ui/list/PressRow';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import type { ClientChangeRequest } from '../../clientbook/clientChanges';
import { Hint, Label } from '../../kit/captions';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { TextLink } from '../../kit/TextLink';
import { CLIENT_MAP_PATH } from '../../links';
import { type ClientChangeGroup, pinDistanceM, wantedPlace } from '../model/changeGroups';
import { metaLine, pinLetter, placeTitle, quoted } from '../model/changeWords';
import { compareMapsUrl } from '../model/compareMapsUrl';
import { ChangeDecision } from './ChangeDecision';
import { CopyCoords } from './CopyCoords';

interface Props {
  ctx: ViewContext;
  g: ClientChangeGroup;
}

const isMocked = ({ photos }: ClientChangeRequest): boolean => photos.some((photo) => photo['mocked'] === true);

/**
 * The pins that are proposed for one client. The buttons decide the chosen one: at first the newest whose place was not
 * faked, and once that is decided none, or a second press would decide the next.
 */
export function PinProposals({ ctx, g }: Props) {
  const { t } = ctx;
  const nav = useNav();
  const { pins, current } = g;
  const [chosenId, choose] = useState(() => (pins.find((c) => !isMocked(c)) ?? pins[0])?.id);
  const chosen = pins.find(({ id }) => id === chosenId);
  const [isChoice, setChoice] = useState(false);
  if (!isChoice && (pins.length > 1 || !chosen)) setChoice(true);
  const letterOf = (c: ClientChangeRequest) => pinLetter(pins.indexOf(c) + (current ? 1 : 0));
  const compare = compareMapsUrl(
    current,
    pins.flatMap((c) => wantedPlace(c).point ?? []),
  );
  const place = current ?? [chosen, ...pins].map((c) => c && wantedPlace(c).point).find(Boolean);
  const onMap = withQuery(CLIENT_MAP_PATH, { focus: g.clientId, lat: place?.lat ?? '', lng: place?.lng ?? '' });
  return (
    <>
      {current && (
        <View style={look.wrap}>
          <PinBadge letter={pinLetter(0)} on={false} />
          <Hint text={t('clientChange.currentPin')} />
          <CopyCoords point={current} />
        </View>
      )}
      {pins.map((c) => (
        <Proposal
          key={c.id}
          ctx={ctx}
          g={g}
          c={c}
          letter={letterOf(c)}
          isChoice={isChoice}
          on={c === chosen}
          onPress={() => choose(c.id)}
        />
      ))}
      <View style={[look.wrap, { columnGap: 16 }]}>
        {compare && (
          <TextLink
            icon="git-compare-outline"
            label={t('clientChange.compare')}
            onPress={() => void openLink(compare)}
          />
        )}
        <TextLink icon="map-outline" label={t('clientChange.seeOnMap')} onPress={() => nav.open(onMap)} />
      </View>
      {chosen && <ChangeDecision key={chosen.id} c={chosen} letter={isChoice ? letterOf(chosen) : undefined} />}
    </>
  );
}

interface ProposalProps extends Props {
  c: ClientChangeRequest;
  letter: string;
  isChoice: boolean;
  on: boolean;
  onPress: () => void;
}

function Proposal({ ctx: { t, lang }, g, c, letter, isChoice, on, onPress }: ProposalProps) {
  const [{ point }, m] = [wantedPlace(c), pinDistanceM(c, g.current)];
  const who = g.requesters.length > 1 ? [c.requester, unbroken(formatDateTime(c.created_at, lang))] : [];
  const [title, meta] = [
    placeTitle(t, c),
    metaLine([m === null ? null : t('clientChange.pinFromToday', { m }), ...who]),
  ];
  const mocked = isMocked(c) ? t('approval.mocked') : null;
  return (
    <View style={[look.plate, styles.proposal, isChoice && on && styles.chosen]}>
      <PressRow
        accessibilityRole="radio"
        accessibilityLabel={joinA11y(letter, title, meta, quoted(c.note), mocked)}
        selected={on}
        onPress={onPress}
        style={styles.row}
      >
        {isChoice && (
          <GlassIcon
            name={on ? 'radio-button-on' : 'radio-button-off'}
            size={20}
            color={TONES[on ? 'green' : 'gray'].fg}
          />
        )}
        <PinBadge letter={letter} on />
        <View style={look.grow}>
          <Label text={title} />
          <Hint text={meta} />
          <Hint text={quoted(c.note)} />
          <Hint tone="red" text={mocked} />
        </View>
      </PressRow>
      {point && <CopyCoords point={point} />}
    </View>
  );
}

const PinBadge = ({ letter, on }: { letter: string; on: boolean }) => (
  <View style={[styles.badge, { backgroundColor: on ? TONES.green.fg : TONES.gray.bg }]}>
    <Text fixed variant="micro" weight="bold" style={on ? look.white : look.ink}>
      {letter}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  proposal: { paddingTop: 8, paddingHorizontal: 10 },
  chosen: { borderWidth: 2, borderColor: TONES.green.fg },
  row: { gap: 8 },
  badge: { alignItems: 'center', justifyContent: 'center', width: 22, height: 22, borderRadius: 11 },
});
