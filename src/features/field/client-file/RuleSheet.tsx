import { type ReactNode, useState } from 'react';

import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { Text } from '@/ui/text/Text';

import { look } from '../kit/look';
import { Sheet } from '../kit/Sheet';

/** What the keys of each rule's "title" and "body" begin with. */
const RULES = { same_day: 'visitRules.sameDay', far_start: 'visitRules.far' } as const;

export interface RulePrompt {
  readonly kind: keyof typeof RULES;
}

interface Props {
  /** Null closes the sheet. */
  prompt: RulePrompt | null;
  onClose: () => void;
  /** The ways to settle the rule. Without them the sheet only explains. */
  children?: ReactNode;
}

export function RuleSheet({ prompt, onClose, children }: Props) {
  const t = useT();
  // it keeps its words while it slides away
  const [kind, setKind] = useState<RulePrompt['kind']>(prompt?.kind ?? 'same_day');
  if (prompt && prompt.kind !== kind) setKind(prompt.kind);
  return (
    <Sheet visible={prompt !== null} onClose={onClose} title={t(`${RULES[kind]}.title`)}>
      <Text variant="body" style={look.ink}>
        {t(`${RULES[kind]}.body`)}
      </Text>
      {children ?? <GlassCta dark label={t('workDay.ok')} onPress={onClose} />}
    </Sheet>
  );
}
