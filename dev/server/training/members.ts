import { perState } from '../area';
import type { Person } from '../people';

/** Those who don't want to stand on their team's weekly board. */
export const hiddenOf = perState(() => new Set<string>());

export const initialsOf = ({ name }: Person): string => name.en.replaceAll(/[^A-Z]/g, '').slice(0, 2);
export const personView = ({ id, name }: Person) => ({
  employee_id: id,
  name,
  first_name: { ar: name.ar.split(' ')[0], en: name.en.split(' ')[0] },
});
