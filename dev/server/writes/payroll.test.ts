import { afterAll, beforeAll } from 'vitest';

import { setSensitiveGate } from '@/core/lock/sensitiveGate';

import { payroll } from './payroll';
import { testWrites } from './testWrites';

beforeAll(() => setSensitiveGate(() => true));
afterAll(() => setSensitiveGate(null));

testWrites(payroll);
