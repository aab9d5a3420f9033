import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A quiet line under a field or a form. */
export function NoteLine({ text, center = false }: { text: string; center?: boolean }) {
  return (
    <Text
      variant="note"
      style={[
        { color: tokens.textColors.secondary, marginTop: 8, marginHorizontal: 4 },
        center && { textAlign: 'center' },
      ]}
    >
      {text}
    </Text>
  );
}
