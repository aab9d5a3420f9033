import { bonusSamples } from './fieldBonus';
import { clientSamples } from './fieldClients';
import { daySamples } from './fieldDay';
import type { AreaWrites } from './sample';

const WAITS = 'the outbox when no answer comes, and under the same UUID after a 504 (field/clients/writing.test.ts)';

export const field: AreaWrites = {
  samples: { ...clientSamples, ...daySamples, ...bonusSamples },
  others: {
    'POST /field/day/start': 'the outbox, whose rows keep their UUID',
    'POST /field/day/end': 'the outbox, whose rows keep their UUID',
    'POST /field/pings': 'the outbox, whose rows keep their UUID',
    'POST /field/visits': 'the outbox, whose rows keep their UUID',
    'POST /field/visits/cancel': 'the outbox, whose rows keep their UUID',
    'POST /field/clients/new': 'the outbox, whose rows keep their UUID',
    'POST /field/clients/:id/profile': WAITS,
    'POST /field/clients/:id/adoption': WAITS,
    'POST /field/clients/:id/reminder': WAITS,
    'POST /field/clients/:id/area': WAITS,
    'POST /field/tasks/:id/done': 'the outbox, whose rows keep their UUID',
    'POST /rest/v1/rpc/crm_dashboard_metrics': 'reads',
    'POST /rest/v1/rpc/crm_suggest_plan': 'reads',
    'POST /rest/v1/rpc/crm_rep_nba': 'reads',
    'POST /rest/v1/rpc/crm_rep_month_progress': 'reads',
    'POST /rest/v1/rpc/bonus_stock_balance': 'reads',
    'POST /rest/v1/rpc/bonus_province_balance': 'reads',
    'POST /field/plan/edit': 'a client is planned for a day once',
    'POST /field/transcribe': 'reads',
    'POST /functions/v1/transcribe-note': 'reads',
    'POST /functions/v1/crm-transcribe-visit': 'reads',
    'POST /rest/v1/rpc/crm_merge_visit_metadata':
      'with an edit or in the outbox; the same members again change nothing',
    'POST /rest/v1/rpc/crm_save_voice_notes': 'with an edit or in the outbox; the same notes again change nothing',
    'table /rest/v1/crm_visit_photos': 'each has a path, which is looked for first (field/visits/afterwards.test.ts)',
    'table /rest/v1/crm_planned_visits': 'the outbox, whose rows keep their UUID',
    'table /rest/v1/crm_clients': 'read only',
    'table /rest/v1/users': 'read only',
    'table /rest/v1/tenants': 'read only',
    'table /rest/v1/crm_visit_templates': 'read only',
    'table /rest/v1/brands': 'read only',
    'table /rest/v1/bonus_items': 'read only',
  },
};
