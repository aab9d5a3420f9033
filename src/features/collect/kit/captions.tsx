import { StyleSheet } from 'react-native';

import { isolateText, isolate } from '@/core/format/bidi';
import { rtlText } from '@/core/format/direction';
import type { TextKey } from '@/core/lang/i18n';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { fmt } from '@/ui/looks/collect/collectText';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useCollect } from './useCollect';

type Ink = keyof typeof tokens.textColors;
interface Props {
  text: string;
  ink?: Ink;
  lines?: number;
}

export const TABULAR = StyleSheet.create({ digits: { fontVariant: ['tabular-nums'] } }).digits;
// in the app's own direction: an Arabic name in the English app must not drift to the other side
const inked = (ink: Ink) => ({ ...rtlText, color: tokens.textColors[ink] });

/** The first line of a row: a name in whatever script. */
export const Title = ({ text, ink = 'primary', lines }: Props) => (
  <Text variant="body" weight="semibold" numberOfLines={lines} style={inked(ink)}>
    {isolateText(text)}
  </Text>
);

export const Meta = ({ text, ink = 'secondary', lines }: Omit<Props, 'text'> & { text: string | null | undefined }) =>
  text ? (
    <Text variant="meta" numberOfLines={lines} style={inked(ink)}>
      {text}
    </Text>
  ) : null;

export const Amount = ({ value, ink = 'primary', big = false }: { value: number; ink?: Ink; big?: boolean }) => (
  <Text
    variant={big ? 'heading' : 'body'}
    weight={big ? 'bold' : 'semibold'}
    numberOfLines={1}
    adjustsFontSizeToFit
    style={[inked(ink), TABULAR]}
  >
    {isolate(fmt(value))}
  </Text>
);

export function Err({ of }: { of: TextKey | null }) {
  const { t } = useCollect();
  return of && <ErrorLine text={t(of)} />;
}
