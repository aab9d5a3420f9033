/*
 * The small lines of text around a field: its caption, a hint and an error.
 */
import { Text } from '@/ui/text/Text';

import { type Tone, TONES } from './ink';
import { look } from './look';

/**
 * False is allowed so that a caller can write a condition in place, as in `isError && failed`.
 */
interface Words {
  /** Without one nothing is drawn. */
  text: string | null | undefined | false;
}

/**
 * The alert role lets a screen reader speak the line when it appears.
 */
export const Err = ({ text }: Words) =>
  text ? (
    <Text variant="caption" weight="semibold" role="alert" style={{ color: TONES.red.fg }}>
      {text}
    </Text>
  ) : null;

/** The caption above a field. */
export const Label = ({ text }: { text: string }) => (
  <Text variant="meta" weight="bold" style={look.ink}>
    {text}
  </Text>
);

export const Hint = ({ text, tone }: Words & { tone?: Tone }) =>
  text ? (
    <Text variant="caption" style={tone ? { color: TONES[tone].fg } : look.soft}>
      {text}
    </Text>
  ) : null;
