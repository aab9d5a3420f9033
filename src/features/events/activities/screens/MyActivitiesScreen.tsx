import { usePathRead } from '@/core/feature/usePathRead';
import { PulseCta } from '@/ui/button/PulseCta';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';

import { blocked } from '../../kit/blocked';
import { Panel } from '../../kit/Panel';
import { ReadListPage } from '../../kit/ReadPage';
import { useActivitiesBase } from '../../kit/useBase';
import { Hint, Words } from '../../kit/Words';
import { NEW_ACTIVITY_PATH } from '../../links';
import { mineSectionsVM } from '../model/activityVM';
import { MineRow } from '../parts/MineRow';
import { MINE_PATH, parseMine } from '../report';

export function MyActivitiesScreen() {
  const base = useActivitiesBase();
  const { ctx, nav, served } = base;
  const { t } = ctx;
  const read = usePathRead(base.source, served?.post ? MINE_PATH : null, null, { parse: parseMine });
  const vm = read.data && mineSectionsVM(ctx, read.data.rows);
  return (
    blocked(served?.post, [read]) || (
      <ReadListPage
        base={base}
        title={t('events.my_activities')}
        read={read}
        data={vm?.rows ?? []}
        renderItem={({ item }) => <MineRow vm={item} onOpen={nav.open} />}
      >
        <PulseCta icon="plus" label={t('events.post_activity')} onPress={() => nav.open(NEW_ACTIVITY_PATH)} />
        {vm && (
          <Panel>
            <PressRow accessibilityLabel={joinA11y(t('sales.this_month'), vm.count)}>
              <Words title={t('sales.this_month')} />
              <Hint text={vm.count} />
            </PressRow>
          </Panel>
        )}
      </ReadListPage>
    )
  );
}
