import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';

import type { GlassIconName } from './glassGlyphs';
import { GlassIcon } from './GlassIcon';
import { GX, type TintTone } from './gx';

interface Props {
  tone: TintTone;
  label: string;
  icon?: GlassIconName;
}

/** A small coloured tag. */
export function Tint({ tone, label, icon }: Props) {
  const { bg, fg } = GX.tint[tone];
  return (
    <View style={[styles.tag, { backgroundColor: bg }]}>
      {icon && <GlassIcon name={icon} size={11} color={fg} />}
      <Text variant="micro" weight="semibold" numberOfLines={1} style={{ color: fg }}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    minHeight: 24,
    paddingHorizontal: 9,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: 'rgba(255,255,255,0.5)',
  },
});
