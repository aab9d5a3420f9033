import { founders } from './founders';
import { testWrites } from './testWrites';

testWrites(founders);
