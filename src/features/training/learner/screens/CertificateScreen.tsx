/*
 * Shows one certificate: the page hook reads and parses it, certificateVM shapes the answer, and
 * CertificateBody draws it once the section is ready.
 */
import { Redirect } from 'expo-router';

import { usePayrollLinks } from '@/features/payroll/usePayrollLinks';

import { certificateRead, parseCertificate } from '../../data/courses';
import { TrainingScrollPage } from '../../kit/TrainingPage';
import { useTrainingPage } from '../../kit/useTrainingPage';
import { TRAINING_PATH } from '../../links';
import { certificateVM } from '../model/certificateVM';
import { CertificateBody } from '../parts/CertificateBody';

export function CertificateScreen({ id }: { id: string }) {
  // The hooks run before the redirect below, because React needs the same hooks on every render.
  // Without an id the path is null.
  const page = useTrainingPage({ path: id ? certificateRead(id) : null, parse: parseCertificate });
  // Only whether the link exists is passed on, not the link itself.
  const documents = usePayrollLinks().documents !== null;
  const { ctx, nav, section } = page;
  if (!id) return <Redirect href={TRAINING_PATH} />;
  return (
    <TrainingScrollPage page={page} title={ctx.t('training.certificate')} missing={TRAINING_PATH}>
      {section.state === 'ready' && (
        <CertificateBody vm={certificateVM(ctx, section.body, { documents })} onOpen={nav.open} />
      )}
    </TrainingScrollPage>
  );
}
