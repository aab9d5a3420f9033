import { field } from './field';
import { testWrites } from './testWrites';

testWrites(field);
