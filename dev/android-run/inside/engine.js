// Makes Node's script engine as poor as the phone's: only the built-ins in `builtIns.json` stay.
(() => {
  const kept = JSON.parse(askMachine('["builtIns"]')).value;
  const holders = {
    TypedArray: Object.getPrototypeOf(Uint8Array),
    Iterator: { prototype: Object.getPrototypeOf(Object.getPrototypeOf([].values())) },
  };
  const gone = Object.entries(kept).flatMap(([path, names]) => {
    const [first, ...rest] = path.split('.');
    const holder = rest.reduce((at, name) => at?.[name], holders[first] ?? globalThis[first]) ?? {};
    const has = new Set([
      'askMachine',
      'stackTraceLimit',
      'length',
      'name',
      'prototype',
      'constructor',
      ...names.split(' '),
    ]);
    return Object.getOwnPropertyNames(holder).flatMap((name) => (has.has(name) ? [] : [[holder, name]]));
  });
  for (const [holder, name] of gone) Reflect.deleteProperty(holder, name);

  // these are Hermes's own, and Node keeps them out of a new context
  const ask = (...args) => phone.ask(...args);
  Object.assign(globalThis, {
    HermesInternal: { hasPromise: () => true, enablePromiseRejectionTracker() {} },
    atob: (text) => ask('atob', text),
    btoa: (text) => ask('btoa', text),
    TextEncoder: class {
      encode = (text = '') => ask('encode', text);
    },
  });
})();
