const { mkdirSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const NAME = 'data_extraction_rules';
const PLACES = ['root', 'file', 'database', 'sharedpref'];
const DOMAINS = [...PLACES, ...PLACES.map((place) => `device_${place}`), 'external'];
const nothingBy = (way) =>
  [`  <${way}>`, ...DOMAINS.map((domain) => `    <exclude domain="${domain}" path="." />`), `  </${way}>`].join('\n');
const RULES = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
${nothingBy('cloud-backup')}
${nothingBy('device-transfer')}
</data-extraction-rules>
`;

function writeRules(mod) {
  const folder = path.join(mod.modRequest.platformProjectRoot, 'app/src/main/res/xml');
  mkdirSync(folder, { recursive: true });
  writeFileSync(path.join(folder, `${NAME}.xml`), RULES);
  return mod;
}

function nameRules(mod) {
  AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults).$['android:dataExtractionRules'] = `@xml/${NAME}`;
  return mod;
}

/** From Android 12, `allowBackup` no longer keeps the app's files out of a transfer to a new phone. */
module.exports = (config) => withAndroidManifest(withDangerousMod(config, ['android', writeRules]), nameRules);
