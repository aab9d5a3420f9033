import type { AreaWrites } from './sample';

export const core: AreaWrites = {
  others: {
    'POST /functions/v1/app-auth/login': 'the session',
    'POST /functions/v1/app-auth/refresh': 'the session',
    'POST /functions/v1/app-auth/logout': 'the session',
    'POST /functions/v1/app-auth/view-as/start': 'the session',
    'POST /functions/v1/app-auth/view-as/renew': 'the session',
    'POST /functions/v1/app-auth/view-as/end': 'the session',
    'POST /functions/v1/app-auth/change-password': 'the session: one change keeps its UUID, and its end is asked for',
    'POST /functions/v1/app-auth/change-password/resume':
      'the session: one change keeps its UUID, and its end is asked for',
    'POST /mutations': 'the outbox, whose rows keep their UUID',
    'POST /files': 'a file that something else is made of: it keeps its UUID',
    'PUT /storage/v1/upload/:key': 'the bytes of a file, at an address of its own',
    'POST /files/:id/complete': 'a file that something else is made of: it keeps its UUID',
    'POST /devices/register': 'nobody waits for it, and the last one counts',
    'POST /devices/wiped': 'nobody waits for it, and the last one counts',
    'POST /rest/v1/rpc/:name': 'each function is named with its area',
    'POST /rest/v1/:name': 'each table is named with its area',
    'PATCH /rest/v1/:name': 'each table is named with its area',
    'DELETE /rest/v1/:name': 'each table is named with its area',
    'POST /storage/v1/object/sign/:bucket': 'reads',
    'POST /storage/v1/object/:bucket/:path*': 'the bytes of a file, at an address of its own',
    'POST /print': 'in a browser alone: a print job',
  },
};
