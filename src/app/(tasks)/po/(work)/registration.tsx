import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { RegistrationScreen } from '@/features/purchasing/registration/RegistrationScreen';

export default linkedRoute(RegistrationScreen);
