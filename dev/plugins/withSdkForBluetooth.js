const { withProjectBuildGradle } = require('expo/config-plugins');

const VERSIONS = 'apply plugin: "expo-root-project"\n';
const SDK = 'ext.compileSdk = ext.compileSdkVersion\n';

/** The Bluetooth package looks for this name; without it, it compiles against an Android too old for React Native's libraries. */
module.exports = (config) =>
  withProjectBuildGradle(config, (mod) => {
    const gradle = mod.modResults;
    if (!gradle.contents.includes(VERSIONS)) {
      throw new Error('The template of android/build.gradle has changed: look at where it sets the versions.');
    }
    if (!gradle.contents.includes(SDK)) gradle.contents = gradle.contents.replace(VERSIONS, `$&${SDK}`);
    return mod;
  });
