import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { currentPeriod } from '@/core/format/periods';
import { currentLanguage } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { ownsVisits } from '@/core/session/roles';
import { useAuthStore } from '@/core/session/sessionStore';
import { queryClient } from '@/core/storage/queryCache';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { formatPeriod, formatPercent } from '@/ui/looks/glass/figures';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GX } from '@/ui/looks/glass/gx';
import { Ring } from '@/ui/looks/glass/Ring';
import { withFieldRouteGuard } from '@/ui/page/guard/guardedScreen';
import { TitleBar } from '@/ui/page/TitleBar';
import { Wallpaper } from '@/ui/page/Wallpaper';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';

import { CrmVisitTargets } from './CrmVisitTargets';
import { legacySalesPct, scrubFieldRoleMoney, useOfficeSales } from './officeSales';
import { OfficeSalesTarget } from './OfficeSalesTarget';

/** The month's targets of the older sign-in: dinars for the office, visits for a representative. */
function MyTargets() {
  const t = useT();
  const now = useNow();
  const { back } = useNav();
  const lang = currentLanguage();
  const role = useAuthStore(({ user }) => user?.role);
  const { data, isError } = useOfficeSales(role, now);
  useEffect(() => void scrubFieldRoleMoney(queryClient, role), [role]);

  const share = legacySalesPct(data);
  const myTarget = { mtd_revenue: data?.mtd_revenue ?? 0, total_target_revenue: data?.total_target_revenue ?? 0 };
  const tt = (english: string, arabic: string) => (lang === 'ar' ? arabic : english);
  return (
    <TabPage>
      <Wallpaper />
      <View style={styles.head}>
        <TitleBar title={t('sales.my_targets')} onBack={back} backLabel={t('common.back')} />
      </View>
      <DockScrollView refreshControl={<PullToRefresh />} contentContainerStyle={styles.page}>
        <Text variant="heading" accessibilityRole="header" style={styles.month}>
          {formatPeriod(currentPeriod(now), lang)}
        </Text>
        {data && (
          <GlassCard style={styles.card}>
            {share !== null && (
              <View style={styles.centred}>
                <Ring size={120} stroke={12} pct={share} color={GX.trust} track="rgba(31,110,140,0.12)">
                  <Figure fixed size={28} color={GX.label}>
                    {formatPercent(share)}
                  </Figure>
                </Ring>
              </View>
            )}
            <OfficeSalesTarget part="figures" myTarget={myTarget} tt={tt} />
            <OfficeSalesTarget part="remaining" myTarget={myTarget} tt={tt} />
          </GlassCard>
        )}
        {isError && !data && (
          <GlassCard variant="soft" style={styles.card}>
            <Text variant="label" style={styles.failed}>
              {t('targets.loadError')}
            </Text>
          </GlassCard>
        )}
        <CrmVisitTargets isRep={ownsVisits(role)} />
      </DockScrollView>
    </TabPage>
  );
}

export const MyTargetsScreen = withFieldRouteGuard(MyTargets);

const styles = StyleSheet.create({
  head: { paddingHorizontal: 16 },
  page: { gap: 16 },
  month: { paddingHorizontal: 4, color: GX.label },
  card: { gap: 14, padding: 16 },
  centred: { alignItems: 'center' },
  failed: { color: GX.redDeep },
});
