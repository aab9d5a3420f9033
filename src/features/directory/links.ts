/*
 * Keeps the directory's route paths and builds a person's own.
 */
import { pathOf } from '@/core/net/paths';

export const DIRECTORY_PATH = '/directory';
export const CARD_PATH = '/card';

export const personPath = (id: string): string => pathOf(DIRECTORY_PATH, id);
