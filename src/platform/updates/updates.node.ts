import { createUpdates } from './memoryUpdates';

export const updates = createUpdates();
