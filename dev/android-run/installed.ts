// What the installed app is made of, read from the project and from its packages' Android sources.
import { execFileSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import config from '../../app.config';

interface Package {
  version: string;
  dependencies?: Record<string, string>;
  codegenConfig?: { jsSrcsDir?: string };
}

const read = (file: string) => readFileSync(file, 'utf8');
const packageIn = (folder: string) => JSON.parse(read(path.join(folder, 'package.json'))) as Package;
const all = (text: string, pattern: RegExp) => [...text.matchAll(pattern)];
const sourcesIn = (folder: string, name: RegExp) =>
  (existsSync(folder) ? readdirSync(folder, { recursive: true, encoding: 'utf8' }) : [])
    .filter((file) => name.test(path.basename(file)))
    .map((file) => read(path.join(folder, file)));

/** Each with the functions and classes that its Kotlin source declares. */
function expoModules() {
  const linker = ['node_modules/expo/bin/autolinking', 'resolve', '-p', 'android', '--json'];
  const { modules } = JSON.parse(execFileSync(process.execPath, linker, { encoding: 'utf8' })) as {
    modules: { projects: { sourceDir: string }[] }[];
  };
  const sources = modules.flatMap(({ projects }) =>
    projects.flatMap(({ sourceDir }) => sourcesIn(path.join(sourceDir, 'src'), /\.kt$/)),
  );
  return Object.fromEntries(
    sources.flatMap((source) => {
      if (!source.includes('ModuleDefinition')) return [];
      const name =
        /ModuleDefinition[^]*?\bName\("(\w+)"\)/.exec(source)?.[1] ??
        /const val (?:MODULE_NAME|NAME|moduleName) = "(\w+)"/.exec(source)?.[1];
      const functions = all(source, /\b(Async)?Function(?:<[^(]*>)?\(\s*"(\w+)"/g).map(([, isAsync, call]) => [
        call,
        !!isAsync,
      ]);
      const classes = all(source, /\bClass(?:<\w+>)?\("?(\w+)/g).map(([, kind]) => kind);
      return name ? [[name, { functions, classes }]] : [];
    }),
  );
}

/** The other packages' native modules, each with those of its functions that give a promise. */
function turboModules() {
  const specs = Object.keys(packageIn('.').dependencies ?? {}).flatMap((name) => {
    const folder = path.join('node_modules', name);
    const inside = packageIn(folder).codegenConfig?.jsSrcsDir;
    return inside ? sourcesIn(path.join(folder, inside), /^Native\w+\.[jt]s$/) : [];
  });
  return Object.fromEntries(
    specs.flatMap((spec) => {
      const [, name] = /TurboModuleRegistry\.get\w*<\w+\??>\(\s*['"](\w+)/.exec(spec) ?? [];
      const promises = all(spec, /(\w+)\??(?:: )?\([^()]*\)\s*(?::|=>) Promise</g).map(([, call]) => call);
      return name ? [[name, promises]] : [];
    }),
  );
}

export function readInstalled() {
  const [major, minor, patch] = packageIn('node_modules/react-native').version.split('.').map(Number);
  return {
    config,
    modules: expoModules(),
    turboModules: turboModules(),
    fonts: all(JSON.stringify(config.plugins), /(\w+)\.ttf/g).map(([, face]) => face),
    reactNative: { major, minor, patch },
    nitro: packageIn('node_modules/react-native-nitro-modules').version,
  };
}

export type Installed = ReturnType<typeof readInstalled>;
