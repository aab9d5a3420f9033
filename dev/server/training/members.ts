import { perState } from '../area';
import type { Person } from '../people';

/** Those who don't want to stand on their team's weekly board. */
export const hiddenOf = perState(() => new Set<string>());

export const initialsOf = ({ name }: Person, language: Person['language']): string =>
  name[language]
    .split(' ')
    .slice(0, 2)
    .map((word) => word[0])
    .join('');
export const personView = ({ id, name }: Person) => ({
  employee_id: id,
  name,
  first_name: { ar: name.ar.split(' ')[0], en: name.en.split(' ')[0] },
});
