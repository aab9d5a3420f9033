import { View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { DiscountsCard, ReportsCard, ReturnsCard } from '@/features/collect/InboxCards';

import { useGateInputs } from '../../boot/gateInputs';

/** The three cards on the server's own answers. They take no press here: their lists are not built yet. */
export function LiveCards() {
  const ctx = useCtx(useNow());
  if (!useGateInputs().signedIn) return null;
  return (
    <View style={{ gap: 10, pointerEvents: 'box-only' }}>
      <ReturnsCard ctx={ctx} />
      <ReportsCard ctx={ctx} />
      <DiscountsCard ctx={ctx} />
    </View>
  );
}
