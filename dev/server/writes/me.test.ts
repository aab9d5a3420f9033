import { me } from './me';
import { testWrites } from './testWrites';

testWrites(me);
