import { team } from './team';
import { testWrites } from './testWrites';

testWrites(team);
