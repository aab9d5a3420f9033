import { mirrorChevron } from '@/core/format/direction';
import { useT } from '@/core/lang/useT';
import { bidiLTR } from '@/ui/looks/glass/figures';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { Text } from '@/ui/text/Text';

import { endWaitMs, formatCountdown, MIN_VISIT_MS } from '../../base/visitRules';
import { useTick } from '../../kit/Elapsed';
import { look } from '../../kit/look';

/** Until the visit may end. It ticks only so long. */
const useEndWait = (startedAt: string): number => endWaitMs(startedAt, useTick(Date.parse(startedAt) + MIN_VISIT_MS));

/** The button that ends a visit, with the countdown above it. */
export function EndButton({
  startedAt,
  pending,
  onPress,
}: {
  startedAt: string;
  pending: boolean;
  onPress: () => void;
}) {
  const t = useT();
  const wait = useEndWait(startedAt);
  return (
    <>
      {wait > 0 && (
        <Text variant="caption" style={[look.soft, { textAlign: 'center' }]}>
          {t('visitRules.endIn', { time: bidiLTR(formatCountdown(wait)) })}
        </Text>
      )}
      <GlassCta
        icon={mirrorChevron('arrow-forward', 'arrow-back')}
        label={t(pending ? 'visit.endingShort' : 'visit.bar.end')}
        disabled={pending || wait > 0}
        onPress={onPress}
      />
    </>
  );
}
