import { social } from './social';
import { testWrites } from './testWrites';

testWrites(social);
