import { useT } from '@/core/lang/useT';
import { RadioGroup } from '@/ui/form/RadioGroup';

import { Block } from '../../kit/Block';
import { type Rating, SCALE } from '../data/reviewDraft';
import { Choice } from './Choice';

interface Props {
  question: string;
  value: Rating | null;
  onChange: (value: Rating) => void;
}

export function OverallCard({ question, value, onChange }: Props) {
  const t = useT();
  return (
    <Block title={question}>
      <RadioGroup accessibilityLabel={question} style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 6 }}>
        {SCALE.map((n) => (
          <Choice
            key={n}
            grow={false}
            label={t(`review360.overall_${n}`)}
            selected={n === value}
            onPress={() => onChange(n)}
          />
        ))}
      </RadioGroup>
    </Block>
  );
}
