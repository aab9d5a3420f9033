import { readFileSync } from 'node:fs';
import path from 'node:path';
import vm from 'node:vm';

import { MOVE_DATE } from '../testTime';

export type Ask = (text: string) => string;
/** Runs the app in a new context, and returns the way to call `tellPhone` in it. */
export type Engine = (askMachine: Ask) => Ask;

const INSIDE = ['engine', 'reactNative', 'touches', 'worklets', 'expo'].map((name) =>
  path.join('dev/android-run/inside', `${name}.js`),
);

export function createEngine(bundle: string): Engine {
  const files = [...INSIDE, bundle].map((filename) => new vm.Script(readFileSync(filename, 'utf8'), { filename }));
  const scripts = [new vm.Script(MOVE_DATE), ...files];
  return (askMachine) => {
    // otherwise each use of a global goes through Node
    const context = Object.assign(vm.createContext(vm.constants.DONT_CONTEXTIFY), { askMachine }) as vm.Context;
    for (const script of scripts) script.runInContext(context);
    return context['tellPhone'] as Ask;
  };
}
