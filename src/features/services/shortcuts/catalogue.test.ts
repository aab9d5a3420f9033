import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { parseServicesBootstrap, type ServicesBootstrap } from '@/features/requests/requestsBootstrap';
import type { useRqMe } from '@/features/requests/useRqMe';

import type { UseArea } from '../area';
import { hubPage } from '../hubPage';
import { item } from '../hubRow';
import { lendHubTexts, sampleBody } from '../sampleHub';
import { keysOf, slotsOf } from '../slots';
import { catalogue } from './catalogue';

beforeAll(lendHubTexts);
const ctx = viewContext(0, 'en');
const data = parseServicesBootstrap(sampleBody()) as ServicesBootstrap;

function app(...list: UseArea[]) {
  const given = { data, crm: false, areas: list.map((read) => read(ctx)) };
  const { bento, groups } = hubPage(ctx, given).vm;
  const { cards, groups: offered } = catalogue(ctx, { ...given, rq: {} as ReturnType<typeof useRqMe> });
  const keys = offered.flatMap((group) => group.cards.map(({ key }) => key));
  expect(keys).toEqual([...new Set(keys)]);
  return {
    tiles: bento?.small.map(({ card }) => card.key),
    work: groups.find(({ key }) => key === 'work')?.cards.map(({ key }) => key),
    pins: keysOf(slotsOf(['courses', 'req_data', 'payslips'], cards)),
  };
}

test('one line brings the row, the tile and the pins of an area, and takes them away again', () => {
  const area: UseArea = (c) => ({
    rows: { work: item(c, 'courses', 'award', 'blue', 'training.title', '/training') },
    tiles: item(c, 'payslips', 'wallet', 'green', 'services.payslips', '/payroll'),
  });
  expect(app(area)).toEqual({
    tiles: ['payslips', 'my_requests'],
    work: ['courses'],
    pins: ['courses', 'req_data', 'payslips', ''],
  });
  expect(app()).toEqual({ tiles: ['my_requests'], work: undefined, pins: ['', 'req_data', '', ''] });
});
