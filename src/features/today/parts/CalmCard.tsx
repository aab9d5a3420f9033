import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import { TodayIcon } from '@/ui/widgets/TodayIcon';

interface Props {
  title: string;
  body: string;
}

/** Nothing asks for the employee, and that is good news. */
export const CalmCard = ({ title, body }: Props) => (
  <View accessible accessibilityLabel={`${title}, ${body}`} style={styles.card}>
    <TodayIcon name="check" size={26} color={ink} />
    <View style={styles.words}>
      <Text variant="heading" style={styles.title}>
        {title}
      </Text>
      <Text variant="meta" style={styles.title}>
        {body}
      </Text>
    </View>
  </View>
);

const { fill, ink } = tokens.status.success;
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 18, borderRadius: 22, backgroundColor: fill },
  words: { flex: 1, minWidth: 0, gap: 2 },
  title: { color: ink },
});
