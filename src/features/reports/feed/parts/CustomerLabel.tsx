import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  name: string | null;
  id: string;
  province?: string;
  big?: boolean;
}

/** "TV55041020 · Baghdad" */
export const accountText = (id: string, province?: string): string | null =>
  joined(isolate(id), province && isolate(province));

/** A customer by name, with the account below. One without a name is called by the account. */
export function CustomerLabel({ name, id, province, big = false }: Props) {
  const account = accountText(id, province);
  return (
    <View style={styles.column}>
      <Text variant={big ? 'heading' : 'body'} weight="semibold" numberOfLines={big ? 3 : 1} style={styles.name}>
        {name ? isolate(name) : account}
      </Text>
      {name && (
        <Text variant="meta" numberOfLines={1} style={styles.account}>
          {account}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, gap: 2 },
  name: { color: tokens.textColors.primary },
  account: { color: tokens.textColors.secondary },
});
