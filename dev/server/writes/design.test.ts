import { design } from './design';
import { testWrites } from './testWrites';

testWrites(design);
