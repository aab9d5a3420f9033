import { events } from './events';
import { testWrites } from './testWrites';

testWrites(events);
