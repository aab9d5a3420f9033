import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { exitViewAs } from '@/core/session/viewAsFlow';
import { PulseIcon } from '@/ui/pulse/icons';
import { LinkButton } from '@/ui/pulse/LinkButton';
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
  const { t } = useTranslation();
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
