import { type AreaPages, byRole, once } from '../areaPages';

export const pages: AreaPages = {
  people: [1003],
  of: (_state, person) => [
    ...byRole(person, '/training'),
    ...once('/training/courses', '/training/course/cardeva', '/training/certificate/cert-1003-gastera'),
  ],
};
