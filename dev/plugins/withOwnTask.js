const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** On Android 8 and 9 another app can otherwise put its own sign-in page into this one's task. */
module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults).$['android:taskAffinity'] = '';
    return mod;
  });
