import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ActionId } from '../model/boardVM';

const ICONS = { copy: 'copy', raise: 'chart', plan: 'sliders' } as const satisfies Record<ActionId, IconName>;

interface Props {
  actions: readonly { readonly id: ActionId; readonly label: string }[];
  onAction: (id: ActionId) => void;
}

/** What can be done for the whole team, side by side. */
export const ActionRow = ({ actions, onAction }: Props) => (
  <View style={styles.line}>
    {actions.map(({ id, label }) => (
      <Press key={id} accessibilityLabel={label} dim={0.7} onPress={() => onAction(id)} style={styles.button}>
        <LeaveIcon name={ICONS[id]} size={18} color={tokens.textColors.blueInk} />
        <Text narrow variant="label" weight="semibold" numberOfLines={1} style={styles.label}>
          {label}
        </Text>
      </Press>
    ))}
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 8, marginTop: 10 },
  button: {
    flex: 1,
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingVertical: 8,
    paddingHorizontal: 4,
    borderRadius: 16,
    backgroundColor: tokens.surfaces.card,
    boxShadow: tokens.flatShadow.hair,
  },
  label: { color: tokens.textColors.primary },
});
