import { type AreaPages, once } from '../areaPages';

export const pages: AreaPages = {
  people: [1000],
  of: () => once('/myday'),
};
