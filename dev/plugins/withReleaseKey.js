const { withAppBuildGradle } = require('expo/config-plugins');

const DEBUG_KEY_IN_RELEASE = /(buildTypes \{[^]*?\brelease \{\n)[^{}]*?signingConfig signingConfigs\.debug\n/;

const KEY = ['TARVO_KEYSTORE', 'TARVO_KEYSTORE_PASSWORD', 'TARVO_KEY_ALIAS', 'TARVO_KEY_PASSWORD'];
// Gradle packs what it finds set itself: without the servers of now, an app that looks for them on the phone
const isSetNow = (name) => /^(EXPO_PUBLIC|TARVO)_/.test(name) && process.env[name];
const settings = [...new Set([...KEY, ...Object.keys(process.env).filter(isSetNow)])];

// Gradle reads the settings as it builds, so no password is ever written into the project.
const RELEASE_KEY = `
def keySettings = ['${settings.join("', '")}']
def missingKeySettings = keySettings.findAll { !System.getenv(it) }
if (missingKeySettings.isEmpty()) {
    android {
        signingConfigs {
            release {
                storeFile = rootDir.parentFile.toPath().resolve(System.getenv('TARVO_KEYSTORE')).toFile()
                storePassword = System.getenv('TARVO_KEYSTORE_PASSWORD')
                keyAlias = System.getenv('TARVO_KEY_ALIAS')
                keyPassword = System.getenv('TARVO_KEY_PASSWORD')
            }
        }
    }
    android.buildTypes.release.signingConfig = android.signingConfigs.release
} else {
    def releaseTasks = ['packageRelease', 'packageReleaseBundle'].collect { project.path + ':' + it }
    gradle.taskGraph.whenReady { graph ->
        if (releaseTasks.any { graph.hasTask(it) }) {
            throw new GradleException('A release needs its own key, and the settings of its project. Set ' + missingKeySettings.join(', ') + ' (see docs/settings.md).')
        }
    }
}
`;

/** The template signs releases with the debug key, which everybody has: anybody could then sign an update. */
module.exports = (config) =>
  withAppBuildGradle(config, (mod) => {
    const gradle = mod.modResults;
    if (gradle.contents.includes(RELEASE_KEY)) return mod;
    if (!DEBUG_KEY_IN_RELEASE.test(gradle.contents)) {
      throw new Error('The template of build.gradle has changed: look at how it signs a release.');
    }
    gradle.contents = gradle.contents.replace(DEBUG_KEY_IN_RELEASE, '$1') + RELEASE_KEY;
    return mod;
  });
