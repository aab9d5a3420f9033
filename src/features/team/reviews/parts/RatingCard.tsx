import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { RadioGroup } from '@/ui/form/RadioGroup';

import { Block } from '../../kit/Block';
import { Line } from '../../kit/Line';
import { type Rating, SCALE } from '../data/reviewDraft';
import { Choice } from './Choice';

interface Props {
  id: string;
  text: string;
  /** "Question 3 of 12", for screen readers. */
  position: string;
  value: Rating | null;
  /** It is the next to answer. */
  active: boolean;
  onRate: (id: string, value: Rating) => void;
}

/** With one `onRate` for all cards, a rating draws two of them again and not the whole form. */
export const RatingCard = memo(function RatingCard({ id, text, position, value, active, onRate }: Props) {
  const t = useT();
  return (
    <View style={value !== null && !active && styles.answered}>
      <Block>
        <Line text={text} variant="bodyLarge" ink="primary" />
        <RadioGroup accessibilityLabel={`${position}. ${text}`} style={styles.scale}>
          {SCALE.map((n) => (
            <Choice
              key={n}
              label={String(n)}
              a11y={t('review360.rate_a11y', { n, word: t(`review360.scale_${n}`) })}
              selected={n === value}
              onPress={() => onRate(id, n)}
            />
          ))}
        </RadioGroup>
        {active && (
          <View style={styles.ends}>
            <Line text={t('review360.scale_1')} variant="caption" />
            <Line text={t('review360.scale_5')} variant="caption" />
          </View>
        )}
      </Block>
    </View>
  );
});

const styles = StyleSheet.create({
  answered: { opacity: 0.82 },
  scale: { flexDirection: 'row', gap: 6 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});
