import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { realReadPorts } from '@/core/feature/readPorts';
import { demandList } from '@/core/feature/repeat';

import { REQUESTS_READ } from '../desk/apiPaths';
import type { StudioSource } from '../desk/designSource';
import { actingFor } from './actingSource';
import { POST_REQUESTS_PATH } from './filingSchemas';
import type { postBody } from './postForm';

type Filing = ReturnType<typeof postBody>;

export const filingWrite = (source: StudioSource, body: Filing): OnlineWrite<Filing> => ({
  method: 'POST',
  path: POST_REQUESTS_PATH,
  body,
  repeat: {
    about: body.on_behalf_of ?? '',
    says: {
      card: body.on_behalf_of,
      brand: { id: body.brand_id },
      category: { code: body.type },
      requested_by_date: body.due_date,
    },
    async list(_, { card }) {
      const page = await realReadPorts.request('GET', REQUESTS_READ, undefined, actingFor(String(card)));
      return demandList(page, 'items').map((request) => Object.assign({}, request, { card, request })); // as the answer has it
    },
    time: 'created_at',
    by: 'any',
  },
  via: source.write,
});
