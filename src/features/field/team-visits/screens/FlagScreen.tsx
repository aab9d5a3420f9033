import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { useInView } from '@/core/feature/useInView';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { SkeletonCard } from '@/ui/read/SkeletonCard';
import { FlagCard } from '@/ui/read/team/FlagCard';
import { Text } from '@/ui/text/Text';

import { flagPath, VISITS_PATH } from '../../links';
import { FieldPage } from '../../reading/FieldPage';
import { useBase } from '../../reading/useBase';
import { pullFlags, useFlagStore } from '../../useFlagStore';
import { flagTarget, flagTitle, flagVisitItems, flagVM } from '../model/flagItems';
import { VisitsCell } from '../parts/VisitsCell';

/** One flag and its visits. A notification may come before its flag, so an unknown one is fetched once. */
export function FlagScreen({ flagId }: { flagId: string }) {
  const base = useBase();
  const { ctx, nav, served, viewer } = base;
  const flag = useFlagStore().byId.get(flagId);
  const [hasPulled, setPulled] = useState(false);
  const mustPull = !flag && served.flags && !hasPulled;
  useEffect(() => {
    if (mustPull) void pullFlags().finally(() => setPulled(true));
  }, [mustPull]);

  const here = flagPath(flagId);
  const target = flag ? flagTarget(flag, viewer) : mustPull ? here : VISITS_PATH;
  // a page under another one waits: it would replace that one
  const leaves = useInView() && served.visits && target !== here;
  useEffect(() => {
    if (leaves) nav.replace(target);
  }, [leaves, nav, target]);

  return (
    <FieldPage base={base} needs="visits" title={ctx.t('field.flagged_visit')}>
      <DockScrollView refreshControl={<PullToRefresh refreshing={false} onRefresh={() => void pullFlags()} />}>
        {flag && target === here ? (
          <>
            <View style={{ gap: 8 }}>
              <Text variant="caption" className="text-ink-muted">
                {flagTitle(ctx, flag)}
              </Text>
              <FlagCard vm={flagVM(ctx, flag, viewer)} />
            </View>
            {flagVisitItems(ctx, flag, viewer).map((item) => (
              <VisitsCell key={item.key} item={item} onOpen={nav.open} />
            ))}
          </>
        ) : (
          <SkeletonCard lines={2} />
        )}
      </DockScrollView>
    </FieldPage>
  );
}
