import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Sample } from './Sample';
import { useSay } from './useSay';

const SIZES = ['display', 'title', 'question', 'stateTitle', 'sheetTitle', 'barTitle', 'heading'] as const;
const WORDS = ['lead', 'bodyLarge', 'body', 'para', 'label', 'meta', 'note', 'caption', 'micro'] as const;
const INKS = ['primary', 'secondary', 'tertiary', 'redInk', 'blueInk', 'successInk', 'warningInk', 'stoneInk'] as const;

export function TextSection() {
  const say = useSay();
  return (
    <>
      <Sample name="display">
        {SIZES.map((variant) => (
          <Text key={variant} variant={variant} style={{ color: tokens.textColors.primary }}>
            {say('صباح الخير، سارة', 'Good morning, Sara')}
          </Text>
        ))}
      </Sample>
      <Sample name="body">
        {WORDS.map((variant) => (
          <Text key={variant} variant={variant} style={{ color: tokens.textColors.primary }}>
            {say(
              'الزيارة 12 من 40 انتهت قبل الساعة 3:30، وبقيت 28 زيارة في Karrada.',
              'Visit 12 of 40 ended before 3:30, with 28 left in الكرادة.',
            )}
          </Text>
        ))}
      </Sample>
      <Sample name="figures">
        <Text variant="figure" style={{ color: tokens.textColors.primary }}>
          184.6
        </Text>
        <Text variant="figureSm" style={{ color: tokens.textColors.primary }}>
          85,000
        </Text>
        <Text variant="fieldFigure" style={{ color: tokens.textColors.primary }}>
          0770 123 4567
        </Text>
      </Sample>
      <Sample name="inks">
        {INKS.map((ink) => (
          <Text key={ink} variant="label" style={{ color: tokens.textColors[ink] }}>
            {say('بانتظار موافقة علي حسن', 'Waiting for Ali Hassan')}
          </Text>
        ))}
      </Sample>
    </>
  );
}
