import { beforeAll, expect, test } from 'vitest';

import { type Area, item } from '@/core/feature/area';
import { viewContext } from '@/core/format/viewContext';
import { parseServicesBootstrap, type ServicesBootstrap } from '@/features/requests/requestsBootstrap';
import type { useRqMe } from '@/features/requests/useRqMe';

import { hubPage } from '../hubPage';
import { keysOf, slotsOf } from '../slots';
import { lendHubTexts, sampleBody } from '../testing/sampleHub';
import { catalogue } from './catalogue';

beforeAll(lendHubTexts);
const ctx = viewContext(0, 'en');
const data = parseServicesBootstrap(sampleBody()) as ServicesBootstrap;

type UseHub = NonNullable<Area['useHub']>;

function app(...list: UseHub[]) {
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
  const area: UseHub = (c) => ({
    rows: {
      work: item(c, { key: 'courses', icon: 'award', tone: 'blue', title: 'training.title', target: '/training' }),
    },
    tiles: item(c, { key: 'payslips', icon: 'wallet', tone: 'green', title: 'services.payslips', target: '/payroll' }),
  });
  expect(app(area)).toEqual({
    tiles: ['payslips', 'my_requests'],
    work: ['courses'],
    pins: ['courses', 'req_data', 'payslips', ''],
  });
  expect(app()).toEqual({ tiles: ['my_requests'], work: undefined, pins: ['', 'req_data', '', ''] });
});
