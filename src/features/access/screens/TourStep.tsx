import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { getStarted } from '../model/setupMoves';
import { SetupScaffold } from '../parts/SetupScaffold';
import { TourCard } from '../parts/TourCard';
import { useSetupNav } from '../parts/useSetupNav';

const TOUR_CARDS = [
  { key: 'today', title: 'common.today', body: 'login.the_red_card_appears_only_when', icon: 'sun' },
  { key: 'services', title: 'common.services', body: 'login.leave_claims_documents_and_your_digital', icon: 'grid' },
  { key: 'inbox', title: 'common.inbox', body: 'login.every_hr_reply_and_request_decision', icon: 'inbox' },
] as const;

export function TourStep() {
  const t = useT();
  const { ports, back } = useSetupNav('tour');
  return (
    <SetupScaffold
      step="tour"
      title={t('login.three_places_are_all_you_need')}
      subtitle={t('login.and_they_all_work_offline')}
      onBack={back}
      primary={{ label: t('login.get_started'), onPress: () => getStarted(ports) }}
    >
      <View style={styles.cards}>
        {TOUR_CARDS.map(({ key, title, body, icon }) => (
          <TourCard key={key} icon={icon} title={t(title)} body={t(body)} red={key === 'today'} />
        ))}
      </View>
      <View {...hidden()} style={styles.dots}>
        {TOUR_CARDS.map(({ key }, at) => (
          <View key={key} style={at === 0 ? styles.pill : styles.dot} />
        ))}
      </View>
    </SetupScaffold>
  );
}

const dot = { width: 7, height: 7, borderRadius: 4, backgroundColor: tokens.flat.dotIdle } as const;
const styles = StyleSheet.create({
  cards: { gap: 12 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6, marginTop: 20 },
  dot,
  pill: { ...dot, width: 22, backgroundColor: tokens.surfaces.trust },
});
