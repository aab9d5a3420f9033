/*
 * Shows what a team without a target has sold, as one total with the items beneath it. The day is
 * the only source: `teamHasNoTarget` decides whether its team belongs here, and `teamNoTargetVM`
 * makes the title, the figure and the rows.
 */
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { teamNoTargetVM } from '../../teamNoTargetVM';
import { teamHasNoTarget } from '../../teamPieces';
import { useKpiDay } from '../data/useKpiDay';
import { KpiPage } from '../KpiPage';
import { QuietLine } from '../QuietLine';
import { SoldRow } from '../SoldRow';

/** All that a team without a target has sold this month. */
export function TeamItemsScreen() {
  const { ctx, day } = useKpiDay();
  const team = day?.team;
  // Null has three causes: the day is not there yet, it has no team, or `teamHasNoTarget` turned
  // the team down.
  const vm = team && teamHasNoTarget(team.pieces) ? teamNoTargetVM(ctx, team.pieces, team.period, null) : null;
  // The quiet line also asks for `day`, so nobody is told that there are no items before the day
  // has arrived. Until then the page has just its general title.
  return (
    <KpiPage title={vm?.title ?? ctx.t('today.all_products')}>
      {day && !vm && <QuietLine text={ctx.t('kpi.no_items')} />}
      {vm && (
        <PulseCard style={styles.card}>
          <View style={styles.figure}>
            <Figure size={28} color={tokens.textColors.primary}>
              {vm.figure}
            </Figure>
            <Text variant="meta" style={styles.unit}>
              {vm.unit}
            </Text>
          </View>
          {vm.rows.length > 0 && (
            <View style={styles.rows}>
              {vm.rows.map(({ key, ...row }) => (
                <SoldRow key={key} {...row} />
              ))}
            </View>
          )}
        </PulseCard>
      )}
    </KpiPage>
  );
}

/**
 * `rows` has a top border of its own, which is why its view is left out when there are no items.
 */
const styles = StyleSheet.create({
  card: { padding: 16 },
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  unit: { color: tokens.textColors.secondary },
  rows: { marginTop: 10, paddingTop: 10, borderTopWidth: 1, borderTopColor: tokens.line.hair },
});
