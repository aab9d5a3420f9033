import type { Area } from '../area';
import { open, signedIn } from '../http/route';
import { changePasswordRoutes } from './changePassword';
import { loginRoutes } from './login';
import { viewAsRoutes } from './viewAs';

const BASE = '/functions/v1/app-auth';

/** The sign-in function. */
export const authArea: Area = {
  name: 'auth',
  assumed: { names: ['/functions/v1/app-auth/refresh'] },
  routes: [
    ...loginRoutes,
    ...changePasswordRoutes,
    ...viewAsRoutes,
    open('GET', `${BASE}/config`, () => ({ body: { hr_phone: '+9647701000130', hr_whatsapp: '+9647701000130' } })),
    signedIn('GET', `${BASE}/me`, ({ caller: { person } }) => ({
      body: {
        user: {
          id: person.legacyIds[0] ?? person.id,
          tg_user_id: null,
          username: person.name.en.toLowerCase().replace(' ', '.'),
          full_name: person.name[person.language],
          phone: person.phone,
          role: person.role,
          language: person.language,
          province: null,
          must_change_pw: person.mustChangePassword,
        },
        permissions: person.permissions,
        brands: person.brands,
      },
    })),
  ],
};
