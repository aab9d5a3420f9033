import type { ComponentType } from 'react';

import { HomePage } from './HomePage';

let Page: ComponentType = HomePage;
// a release does not have the development pages: this branch is cut out of it before anything in it is looked up
if (__DEV__ || process.env.EXPO_PUBLIC_DEV_PAGES) {
  Page = (require('./dev/InsidePage') as typeof import('./dev/InsidePage')).InsidePage;
}

/** The app's first screen. */
export const FirstPage = Page;
