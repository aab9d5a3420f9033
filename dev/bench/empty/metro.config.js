// The app's own build, with the empty app in the place of its start.
const path = require('node:path');
const config = require('../../../metro.config');

const { resolveRequest } = config.resolver;
config.resolver.resolveRequest = (context, name, platform) =>
  name === './start' && context.originModulePath.endsWith(path.join('shell', 'entry.ts'))
    ? { type: 'sourceFile', filePath: path.join(__dirname, 'start.tsx') }
    : resolveRequest(context, name, platform);

module.exports = config;
