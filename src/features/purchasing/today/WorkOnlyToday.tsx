import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { PulseCta } from '@/ui/button/PulseCta';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { PullToRefresh } from '@/ui/list/PullToRefresh';

import { HomePending } from '../account/linkedRoute';
import { refreshPoHome } from '../data/homeSync';
import { usePoCache, usePoHome } from '../data/session';
import { box } from '../kit/look';
import { NoData } from '../kit/PoFrame';
import { PoTabs } from '../kit/PoTabs';
import { Meta, PoText } from '../kit/PoText';
import { Section } from '../kit/Section';
import { usePoNav } from '../kit/usePoCtx';
import { PO_PATHS } from '../links';
import { useTodayRead } from '../reads/loadToday';
import { NewTaskButton } from '../tasks/NewTaskButton';
import { TodayCards } from './TodayCards';

function Invitation() {
  const t = useT();
  const { open } = usePoNav();
  return (
    <Section title={t('po.connect_title')}>
      <Meta>{t('po.connect_explain')}</Meta>
      <PulseCta label={t('po.connect_btn')} onPress={() => open(PO_PATHS.connect)} />
    </Section>
  );
}

interface Props {
  /** Whether the server is asked for the account: without that no answer is on its way. */
  isAsked: boolean;
  onLayout: () => void;
}

/** The Today tab of those who have no other work. */
export function WorkOnlyToday({ isAsked, onLayout }: Props) {
  const t = useT();
  const cache = usePoCache();
  const home = usePoHome();
  const read = useTodayRead(home);
  return (
    <TabPage onLayout={onLayout}>
      <View style={[box.row, styles.bar]}>
        <PoText grow accessibilityRole="header" variant="heading">
          {t('po.title')}
        </PoText>
        <NewTaskButton />
      </View>
      <PoTabs active="today" />
      <DockScrollView refreshControl={<PullToRefresh onRefresh={() => void refreshPoHome(true)} />}>
        <View style={box.stack}>
          {!home && (cache || !isAsked ? <Invitation /> : <HomePending />)}
          {home && (read.data ? <TodayCards home={home} read={read} /> : <NoData read={read} />)}
        </View>
      </DockScrollView>
    </TabPage>
  );
}

const styles = StyleSheet.create({ bar: { minHeight: 56, paddingHorizontal: 16 } });
