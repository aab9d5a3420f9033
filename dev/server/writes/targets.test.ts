import { targets } from './targets';
import { testWrites } from './testWrites';

testWrites(targets);
