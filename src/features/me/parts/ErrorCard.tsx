import { StyleSheet } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title?: string | null;
  action?: string | null;
  onAction?: () => void;
}

/** In place of something that could not be had. */
export function ErrorCard({ title, action, onAction }: Props) {
  return (
    <PulseCard style={styles.card}>
      <LeaveIcon name="wifioff" size={26} color={tokens.textColors.stoneInk} />
      {title ? (
        <Text variant="body" weight="semibold" style={styles.title}>
          {title}
        </Text>
      ) : null}
      {action && onAction ? <GhostButton label={action} onPress={onAction} /> : null}
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 10, paddingVertical: 22, paddingHorizontal: 20 },
  title: { textAlign: 'center', color: tokens.textColors.primary },
});
