import { requests } from './requests';
import { testWrites } from './testWrites';

testWrites(requests);
