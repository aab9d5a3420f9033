import { expect, test } from 'vitest';

import { askedWrites } from './contract';
import { collect } from './writes/collect';
import { core } from './writes/core';
import { design } from './writes/design';
import { events } from './writes/events';
import { field } from './writes/field';
import { founders } from './writes/founders';
import { hr } from './writes/hr';
import { inbox } from './writes/inbox';
import { me } from './writes/me';
import { payroll } from './writes/payroll';
import { purchasing } from './writes/purchasing';
import { reports } from './writes/reports';
import { requests } from './writes/requests';
import { sales } from './writes/sales';
import { social } from './writes/social';
import { targets } from './writes/targets';
import { team } from './writes/team';

const AREAS = [
  collect,
  core,
  design,
  events,
  field,
  founders,
  hr,
  inbox,
  me,
  payroll,
  purchasing,
  reports,
  requests,
  sales,
  social,
  targets,
  team,
];

test('for each write somebody has decided how a repeat is told', () => {
  const decided = AREAS.flatMap(({ samples = {}, others = {} }) => {
    const sampled = Object.keys(samples).map((name) => name.replace(/^\w+ (?=\/rest\/v1\/\w+$)/, 'table '));
    return [sampled, Object.keys(others)].flat();
  });
  const asked = askedWrites().map(([, name]) => name);
  expect(asked.filter((name) => !decided.includes(name))).toEqual([]);
  expect(
    decided.filter((name) => !asked.includes(name)),
    'no server has it',
  ).toEqual([]);
});
