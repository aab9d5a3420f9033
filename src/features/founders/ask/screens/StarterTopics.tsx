/*
 * Lists the suggested questions as rows that ask on a press, and shows nothing, not even the
 * heading, when there are none.
 */
import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { tokens } from '@/ui/theme/tokens';

import { FoundersList } from '../../kit/FoundersList';
import { FoundersSection } from '../../kit/FoundersSection';
import { Icon } from '../../kit/Icon';
import { Row } from '../../kit/Row';

interface Props {
  suggested: readonly string[];
  /**
   * The rows stay in view but lose their press handler.
   */
  disabled: boolean;
  onAsk: (question: string) => void;
}

/**
 * The first ones in the given order are kept: of nine topics, the last three are not shown.
 */
const MAX_TOPICS = 6;

/** Questions to begin with. */
export function StarterTopics({ suggested, disabled, onAsk }: Props) {
  const t = useT();
  if (suggested.length === 0) return null;
  // Only the title is isolated for display; onAsk gets the topic exactly as it was passed in.
  return (
    <>
      <FoundersSection title={t('founders.ask_suggested')} />
      <FoundersList>
        {suggested.slice(0, MAX_TOPICS).map((topic) => (
          <Row
            key={topic}
            lead={<Icon name="spark" size={15} color={tokens.textColors.blueInk} />}
            title={isolateText(topic)}
            onPress={disabled ? undefined : () => onAsk(topic)}
          />
        ))}
      </FoundersList>
    </>
  );
}
