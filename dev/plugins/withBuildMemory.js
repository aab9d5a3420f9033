const { withGradleProperties } = require('expo/config-plugins');

const KEY = 'org.gradle.jvmargs';

/** With what the template allows, a release build with this many packages runs out of memory for classes ("Metaspace"). */
module.exports = (config) =>
  withGradleProperties(config, (mod) => {
    const memory = mod.modResults.find((line) => line.type === 'property' && line.key === KEY);
    if (!memory) throw new Error(`The template of gradle.properties has changed: look at where it sets ${KEY}.`);
    memory.value = '-Xmx4096m -XX:MaxMetaspaceSize=1536m';
    return mod;
  });
