import type { AppFacts } from './port';

export const appFacts: AppFacts = { id: 'com.example.tarvo', version: '1.0.0', build: '1', model: 'Test phone' };
