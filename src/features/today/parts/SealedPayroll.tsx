import { StyleSheet, View } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { GhostButton } from '@/ui/button/GhostButton';
import { TodayIcon } from '@/ui/icon/TodayIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import type { PayrollCard } from '../model/payrollVM';
import { RowShell, RowWords } from './RowShell';

interface Props {
  vm: PayrollCard;
  size: 'compact' | 'full';
  onView?: () => void;
}

/** Tells of a payslip and never what is in it. One that has not come yet is a line in either size. */
export function SealedPayroll({ vm, size, onView }: Props) {
  const { title, meta, hidden, view } = vm;
  const button = view && onView && <GhostButton label={view} onPress={onView} />;
  if (size === 'compact' || !hidden) {
    return (
      <PulseCard>
        <RowShell label={joinA11y(title, meta)}>
          {() => (
            <>
              <Tile tone="stone" icon="lock" />
              <RowWords title={title} meta={meta} />
            </>
          )}
        </RowShell>
        {button && <View style={styles.button}>{button}</View>}
      </PulseCard>
    );
  }
  return (
    <View style={styles.sealed}>
      <GradientFill stops={PETROL} angle={isRtl() ? 205 : 155} radius={RADIUS} />
      <View style={styles.words}>
        <Text variant="title" style={styles.title}>
          {title}
        </Text>
        <Text variant="meta" style={styles.meta}>
          {meta}
        </Text>
      </View>
      <View style={styles.seal}>
        <TodayIcon name="seal" size={18} color={onFill} />
        <Text variant="caption" style={styles.hidden}>
          {hidden}
        </Text>
      </View>
      {button}
    </View>
  );
}

const RADIUS = 28;
const { idBanner, flatShadow } = tokens;
const { onFill } = tokens.textColors;
const PETROL = idBanner.body.map((color, at) => ({ offset: at / 2, color }));
const styles = StyleSheet.create({
  button: { paddingHorizontal: 14, paddingBottom: 14 },
  sealed: {
    gap: 16,
    padding: 20,
    borderRadius: RADIUS,
    backgroundColor: idBanner.body[1],
    boxShadow: flatShadow.idBanner,
  },
  words: { gap: 4 },
  title: { color: onFill },
  meta: { color: idBanner.muted },
  seal: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingTop: 14,
    borderTopWidth: 1,
    borderTopColor: idBanner.rule,
  },
  hidden: { flex: 1, color: onFill },
});
