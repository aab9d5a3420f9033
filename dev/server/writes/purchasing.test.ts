import { purchasing } from './purchasing';
import { testWrites } from './testWrites';

testWrites(purchasing);
