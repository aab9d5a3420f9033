import { CertificateScreen } from '@/features/training/learner/screens/CertificateScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(CertificateScreen);
