import { clock } from '../clock/clock';
import { createLocation } from './memoryLocation';

export const location = createLocation(clock);
