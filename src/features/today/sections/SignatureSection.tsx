import { SIGNATURE_PATH } from '@/features/documents/links';

import { SignatureSetupCard } from '../parts/SignatureSetupCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export const SignatureSection = ({ view: { ctx, act } }: SectionProps) => (
  <SectionFrame>
    <SignatureSetupCard
      title={ctx.t('owner.signature_setup_title')}
      body={ctx.t('owner.signature_setup_body')}
      action={ctx.t('owner.signature_setup_action')}
      onPress={() => act.open(SIGNATURE_PATH)}
    />
  </SectionFrame>
);
