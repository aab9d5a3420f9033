import { useState } from 'react';

import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';

import { Hint } from '../../kit/Hint';
import { handlesIn } from '../data/hashtags';
import type { StepProps } from './stepProps';

/** One line, so that a name counts as it is typed and none is lost for want of an "add". */
export function CollaboratorsField({ base: { ctx }, draft, errors, change }: StepProps) {
  const [text, setText] = useState(draft.collaborators.join(' '));
  const label = ctx.t('social.collaborators');
  function type(next: string): void {
    setText(next);
    change(() => ({ collaborators: handlesIn(next) }));
  }
  return (
    <FormField label={label} optional={ctx.t('common.optional')} error={errors.collaborators}>
      <TextLine
        label={label}
        maxLength={120}
        keyboardType="email-address"
        value={text}
        invalid={Boolean(errors.collaborators)}
        onChange={type}
      />
      {!errors.collaborators && <Hint text={ctx.t('social.collaborators_hint')} />}
    </FormField>
  );
}
