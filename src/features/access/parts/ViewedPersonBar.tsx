import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { exitViewAs } from '@/core/session/view-as/viewAsFlow';
import { LinkButton } from '@/ui/button/LinkButton';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const { fill, ink } = tokens.status.warning;

interface Props {
  name: string;
  /** The part of the screen that belongs to the phone. */
  top: number;
}

/** Somebody else's app looks just like one's own: says whose it is, and leads back. */
export function ViewedPersonBar({ name, top }: Props) {
  const t = useT();
  return (
    <View style={[styles.bar, { paddingTop: top }]}>
      <PulseIcon name="eye" size={18} color={ink} />
      <Text variant="label" numberOfLines={1} style={styles.text}>
        {t('view_as.exit_meta', { name: isolate(name) })}
      </Text>
      <LinkButton small label={t('view_as.exit_entry')} onPress={() => void exitViewAs()} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, backgroundColor: fill },
  text: { flex: 1, color: ink },
});
