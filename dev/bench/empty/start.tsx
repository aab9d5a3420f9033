import '@/global.css';
import { ExpoRoot } from 'expo-router';
import { renderRootComponent } from 'expo-router/build/renderRootComponent';

import { loadHost } from '@/platform/web/loadHost';

const routes = require.context('./app');

void loadHost(() => undefined).then(() => renderRootComponent(() => <ExpoRoot context={routes} />));
