import { hr } from './hr';
import { testWrites } from './testWrites';

testWrites(hr);
