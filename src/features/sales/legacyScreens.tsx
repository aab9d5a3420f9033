import { type ComponentType, lazy, Suspense } from 'react';

// What sessions of the older sign-in are shown. Their code loads on first use, so that no start pays for it.

type Screens = typeof import('./legacy/screensByName').SCREENS;

function onFirstUse(name: keyof Screens): ComponentType {
  const Screen = lazy(async () => ({ default: (await import('./legacy/screensByName')).SCREENS[name] }));
  return function LegacyScreen() {
    return (
      <Suspense>
        <Screen />
      </Suspense>
    );
  };
}

export const LegacyErp = onFirstUse('erp');
export const LegacySalesIndex = onFirstUse('index');
export const LegacyProduct = onFirstUse('product');
export const LegacyRegion = onFirstUse('region');
export const LegacyDelegate = onFirstUse('delegate');
export const LegacyReportsHub = onFirstUse('reports');
export const LegacyMySales = onFirstUse('mySales');
export const LegacyAlphaDetail = onFirstUse('alphaDetail');
