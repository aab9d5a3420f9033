/*
 * Sums up one pharmacy in a card: name and status, figures, representatives, last visit, then the
 * ways to contact it and a button to its page. Parts without data are left out, so the card's
 * height varies with the pharmacy. Everything that is only read forms one accessible element
 * spoken as vm.a11y. The action buttons and the page button stand outside that element, because a
 * screen reader can't reach controls grouped inside it.
 */
import { StyleSheet, View } from 'react-native';

import { PulseCta } from '@/ui/button/PulseCta';
import { PulseCard } from '@/ui/list/PulseCard';
import { Disc } from '@/ui/read/cells/Disc';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { PharmacySnapshot } from '../model/mapSnapshot';
import { ActionButtons } from './ActionsRow';
import { look } from './look';
import { TagPill } from './TagPill';

/**
 * Limits the discs and not the text beside them: with five representatives three discs are drawn,
 * and repsLine is shown as it came. Without a repsLine the discs are left out as well.
 */
const REPS_SHOWN = 3;

interface Props {
  vm: PharmacySnapshot;
  openLabel: string;
  /** Null when there is no page to open. */
  onOpen: (() => void) | null;
}

/** The pharmacy of the tapped pin. */
export const SnapshotCard = ({ vm, openLabel, onOpen }: Props) => (
  <PulseCard style={look.card}>
    <View accessible accessibilityLabel={vm.a11y} style={styles.facts}>
      <View style={styles.head}>
        <View style={look.grow}>
          <Text variant="heading" numberOfLines={1} style={look.ink}>
            {vm.title}
          </Text>
          {vm.area && (
            <Text variant="caption" numberOfLines={1} style={look.soft}>
              {vm.area}
            </Text>
          )}
        </View>
        {vm.status && <TagPill tag={vm.status} />}
      </View>
      {vm.tiles.length > 0 && (
        <View style={styles.tiles}>
          {vm.tiles.map(({ key, figure, label }) => (
            <View key={key} style={look.grow}>
              <Figure size={18} color={tokens.textColors.primary}>
                {figure}
              </Figure>
              <Text variant="micro" weight="medium" numberOfLines={2} style={look.soft}>
                {label}
              </Text>
            </View>
          ))}
        </View>
      )}
      {vm.repsLine && (
        <View style={styles.head}>
          {vm.reps.slice(0, REPS_SHOWN).map(({ key, initials }) => (
            <Disc key={key} text={initials} size={28} fill={tokens.tone.sky.bg} ink={tokens.tone.sky.ink} />
          ))}
          <Text variant="meta" numberOfLines={1} style={[look.ink, look.shrink]}>
            {vm.repsLine}
          </Text>
        </View>
      )}
      {vm.lastVisit && (
        <Text variant="caption" numberOfLines={2} style={look.soft}>
          {vm.lastVisit}
        </Text>
      )}
    </View>
    {vm.actions.length > 0 && (
      <View style={styles.tiles}>
        <ActionButtons actions={vm.actions} why={vm.why} />
      </View>
    )}
    {onOpen && <PulseCta label={openLabel} onPress={onOpen} />}
  </PulseCard>
);

/**
 * Two of these serve twice: head lays out the title row and the representatives' row, tiles the
 * figures and the action buttons. A change to either shows in both places.
 */
const styles = StyleSheet.create({
  facts: { gap: 10 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  tiles: { flexDirection: 'row', gap: 8 },
});
