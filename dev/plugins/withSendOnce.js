const { readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { withMainApplication } = require('expo/config-plugins');

const START = /^ +loadReactNative\(this\)\n/m;
const CLIENT = `    OkHttpClientProvider.setOkHttpClientFactory {
      val leaveDead = LeaveDead()
      OkHttpClientProvider.createClientBuilder(this, 0).addInterceptor(SendOnce())
        .addInterceptor(leaveDead).connectionPool(leaveDead.connections).eventListenerFactory(LeaveDead.GIVEN_UP)
        .connectTimeout(java.time.Duration.ofSeconds(5)).build()
    }
`;
const IMPORT = 'import com.facebook.react.modules.network.OkHttpClientProvider\n';

/**
 * The network layer must not send a change a second time by itself: it could be there twice. Nor may it stay on a dead
 * connection, or wait for a server's first address until the app gives up: the others would never be tried. A line that takes
 * more than a third of the app's 15 s to connect brings no answer in time either.
 */
module.exports = (config) =>
  withMainApplication(config, (mod) => {
    const app = mod.modResults;
    const inPackage = /^package .+\n/.exec(app.contents)?.[0];
    if (!inPackage || !START.test(app.contents)) {
      throw new Error('The template of MainApplication.kt has changed: look at where it starts React Native.');
    }
    for (const file of ['SendOnce.java', 'LeaveDead.java']) {
      const code = readFileSync(path.join(__dirname, file), 'utf8');
      writeFileSync(path.join(path.dirname(app.path), file), `${inPackage.trim()};\n\n${code}`);
    }
    if (!app.contents.includes(CLIENT)) {
      app.contents = app.contents.replace(START, `${CLIENT}$&`).replace(/^import /m, `${IMPORT}$&`);
    }
    return mod;
  });
