const { readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { withMainApplication } = require('expo/config-plugins');

const START = /^ +loadReactNative\(this\)\n/m;
const CLIENT = `    OkHttpClientProvider.setOkHttpClientFactory {
      OkHttpClientProvider.createClientBuilder(this, 0).addInterceptor(SendOnce()).build()
    }
`;
const IMPORT = 'import com.facebook.react.modules.network.OkHttpClientProvider\n';

/** The network layer must not send a change a second time by itself: it could be there twice. */
module.exports = (config) =>
  withMainApplication(config, (mod) => {
    const app = mod.modResults;
    const inPackage = /^package .+\n/.exec(app.contents)?.[0];
    if (!inPackage || !START.test(app.contents)) {
      throw new Error('The template of MainApplication.kt has changed: look at where it starts React Native.');
    }
    const code = readFileSync(path.join(__dirname, 'SendOnce.java'), 'utf8');
    writeFileSync(path.join(path.dirname(app.path), 'SendOnce.java'), `${inPackage.trim()};\n\n${code}`);
    if (!app.contents.includes(CLIENT)) {
      app.contents = app.contents.replace(START, `${CLIENT}$&`).replace(/^import /m, `${IMPORT}$&`);
    }
    return mod;
  });
