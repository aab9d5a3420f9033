// The least that shows a word: the router and the database engine.
import '@/global.css';
import { ExpoRoot } from 'expo-router';
import { renderRootComponent } from 'expo-router/build/renderRootComponent';

import { loadDatabases } from '@/platform/db/databases.web';

const routes = require.context('./app');

void loadDatabases(() => undefined).then(() => renderRootComponent(() => <ExpoRoot context={routes} />));
