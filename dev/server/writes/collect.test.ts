import { collect } from './collect';
import { testWrites } from './testWrites';

testWrites(collect);
