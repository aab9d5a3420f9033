// The native halves of Expo's packages and of MMKV. A module has the functions that its Kotlin source declares, and no others.
(() => {
  const { ask, later, lenient, facts } = phone;

  const heard = new WeakMap();
  const listenersOf = (emitter) => heard.get(emitter) ?? heard.set(emitter, new Set()).get(emitter);
  // functions, not classes: the bundle's subclasses call them
  function EventEmitter() {}
  Object.assign(EventEmitter.prototype, {
    addListener(event, listener) {
      const entry = { event, listener };
      listenersOf(this).add(entry);
      return { remove: () => listenersOf(this).delete(entry) };
    },
    removeListener(event, listener) {
      for (const entry of listenersOf(this)) {
        if (entry.event === event && (!listener || entry.listener === listener)) listenersOf(this).delete(entry);
      }
    },
    removeAllListeners(event) {
      this.removeListener(event);
    },
    emit(event, data) {
      for (const entry of Array.from(listenersOf(this))) if (entry.event === event) entry.listener(data);
    },
  });
  class SharedObject extends EventEmitter {
    release() {}
  }

  const answers = new WeakMap();
  class NativeResponse extends SharedObject {
    async arrayBuffer() {
      return answers.get(this).body.buffer;
    }
    async startStreaming() {
      return answers.get(this).body;
    }
    cancelStreaming() {}
    async text() {
      return ask('decode', answers.get(this).body);
    }
  }
  for (const name of ['_rawHeaders', 'status', 'statusText', 'url', 'redirected']) {
    Object.defineProperty(NativeResponse.prototype, name, {
      get() {
        return answers.get(this)?.[name];
      },
    });
  }
  class NativeRequest extends SharedObject {
    constructor(response) {
      super();
      this.response = response;
    }
    start(url, init, body) {
      return new Promise((resolve, reject) => {
        this.cancel = () => reject(new Error('Fetch request has been canceled'));
        const done = (answer) =>
          answer.error ? reject(new Error(answer.error)) : resolve(answers.set(this.response, answer));
        later('fetch', done, url, init, body);
      });
    }
    cancel() {}
  }

  class NativeDatabase {
    constructor(file) {
      this.id = ask('sqlOpen', file);
    }
    initSync() {}
    execSync = (sql) => ask('sqlExec', this.id, sql);
    closeSync = () => ask('sqlClose', this.id);
    prepareSync = (statement, sql) => void (statement.sql = sql);
  }
  class NativeStatement {
    runSync(database, values, blobs) {
      const { rows, changes } = ask('sqlRun', database.id, this.sql, Object.values({ ...values, ...blobs }));
      this.names = Object.keys(rows[0] ?? {});
      const [first = [], ...rest] = rows.map(Object.values);
      this.rest = rest;
      return { changes, firstRowValues: first };
    }
    getAllSync = () => this.rest.splice(0);
    getColumnNamesSync = () => this.names;
    finalizeSync() {}
  }

  const entry = (isFolder) =>
    class extends SharedObject {
      constructor(uri) {
        super();
        this.uri = isFolder ? uri.replace(/\/?$/, '/') : uri;
      }
      get exists() {
        return ask('fileInfo', this.uri)?.isDirectory === isFolder;
      }
      get size() {
        return ask('fileInfo', this.uri)?.size ?? null;
      }
      validatePath() {}
      create() {
        ask('fileCreate', this.uri);
      }
      delete() {
        ask('fileDelete', this.uri);
      }
      listAsRecords() {
        return ask('fileList', this.uri);
      }
      moveSync(to) {
        ask('fileMove', this.uri, to.uri);
      }
      async copy(to) {
        ask('fileWrite', to.uri, this.bytesSync());
      }
      write(content) {
        ask('fileWrite', this.uri, content);
      }
      bytesSync() {
        return ask('fileRead', this.uri);
      }
      async bytes() {
        return this.bytesSync();
      }
      async text() {
        return ask('fileRead', this.uri, 'utf8');
      }
      async base64() {
        return ask('fileRead', this.uri, 'base64');
      }
    };

  const store = (id) => {
    const read = (type) => (key) => [ask('kept', id, 'get', key)].find((value) => typeof value === type);
    return lenient({
      getString: read('string'),
      getNumber: read('number'),
      getBoolean: read('boolean'),
      set(key, value) {
        if (!key || !/^(string|number|boolean)$/.test(typeof value))
          throw new Error(`MMKV cannot keep ${key}: ${value}`);
        ask('kept', id, 'set', key, value);
      },
      remove: (key) => ask('kept', id, 'delete', key),
      contains: (key) => ask('kept', id, 'has', key),
      getAllKeys: () => ask('kept', id, 'keys'),
      clearAll: () => ask('kept', id, 'clear'),
    });
  };
  const stores = store('stores');
  const factory = lenient({
    createMMKV({ id, encryptionKey = '' }) {
      if (new TextEncoder().encode(encryptionKey).length > 32) throw new Error('The key of MMKV has at most 32 bytes');
      stores.set(id, true);
      return store(`mmkv ${id}`);
    },
    existsMMKV: stores.contains,
    deleteMMKV: (id) => (store(`mmkv ${id}`).clearAll(), stores.remove(id)),
  });
  globalThis.NitroModulesProxy = lenient({
    version: facts.nitro,
    createHybridObject: () => factory,
    box: () => ({ unbox: () => lenient({}) }),
  });

  const results = [];
  const secrets = store('secrets');
  const getSecret = (key) => secrets.getString(key) ?? null;
  const setSecret = (value, key) => secrets.set(key, value);
  const granted = () => ({ status: 'granted', granted: true, canAskAgain: true, expires: 'never' });
  const position = () => ({ timestamp: Date.now(), coords: { latitude: 33.3152, longitude: 44.3461, accuracy: 10 } });
  const behaviours = {
    ExponentConstants: { manifest: JSON.stringify(facts.config), executionEnvironment: 'bare' },
    ExpoApplication: {
      nativeApplicationVersion: facts.config.version,
      nativeBuildVersion: '1',
      applicationId: facts.config.android.package,
    },
    ExpoDevice: { isDevice: true, modelName: 'Test' },
    ExpoUpdates: {
      isEnabled: false,
      runtimeVersion: '',
      initialContext: { isUpdatePending: false, sequenceNumber: 0 },
    },
    ExpoLinking: { getLinkingURL: () => null },
    ExpoLocalization: { getLocales: () => [{ languageTag: 'ar-IQ', textDirection: 'rtl' }] },
    ExpoNetwork: { getNetworkStateAsync: () => ask('network') },
    ExpoFetchModule: { NativeRequest, NativeResponse },
    ExpoSQLite: { NativeDatabase, NativeStatement, defaultDatabaseDirectory: '/files/SQLite' },
    ExpoAsset: { downloadAsync: (uri) => ask('asset', uri) },
    ExpoFontLoader: { getLoadedFonts: () => facts.fonts },
    FileSystem: {
      FileSystemFile: entry(false),
      FileSystemDirectory: entry(true),
      documentDirectory: 'file:///files/',
      cacheDirectory: 'file:///cache/',
      availableDiskSpace: 2 ** 33,
      info: (uri) => ({
        exists: Boolean(ask('fileInfo', uri)),
        isDirectory: ask('fileInfo', uri)?.isDirectory ?? null,
      }),
    },
    ExpoCrypto: {
      getRandomValues: (bytes) => bytes.set(ask('random', bytes.length)),
      randomUUID: () => ask('uuid'),
      digest: (_kind, into, bytes) => into.set(ask('sha256', bytes)),
    },
    ExpoSecureStore: {
      getValueWithKeySync: getSecret,
      getValueWithKeyAsync: getSecret,
      setValueWithKeySync: setSecret,
      setValueWithKeyAsync: setSecret,
      deleteValueWithKeyAsync: secrets.remove,
    },
    ExpoLocalAuthentication: {
      hasHardwareAsync: () => true,
      isEnrolledAsync: () => true,
      supportedAuthenticationTypesAsync: () => [1],
      authenticateAsync: () => ({ success: true }),
    },
    ExpoLocation: {
      hasServicesEnabledAsync: () => true,
      getCurrentPositionAsync: position,
      getLastKnownPositionAsync: position,
    },
    ExpoPushTokenManager: { getDevicePushTokenAsync: () => 'push-token' },
    ExpoBackgroundTask: { getStatusAsync: () => 2, registerTaskAsync: (name) => store('tasks').set(name, true) },
    ExpoTaskManager: {
      EVENT_NAME: 'task',
      isTaskRegisteredAsync: store('tasks').contains,
      notifyTaskFinishedAsync: (_name, { result }) => results.push(result),
    },
    ExpoPrint: { printToFileAsync: () => ({ uri: ask('asset') }) },
    ExpoVideo: {
      VideoPlayer: class extends SharedObject {
        play() {}
        replace() {}
      },
    },
  };

  const modules = {};
  for (const [name, { functions, classes }] of Object.entries(facts.modules)) {
    const known = behaviours[name] ?? {};
    const module = (modules[name] = Object.assign(new EventEmitter(), known, {
      ViewPrototypes: {},
      __expo_module_name__: name,
    }));
    for (const kind of classes) module[kind] ??= class extends SharedObject {};
    for (const [call, isAsync] of functions) {
      const run = known[call] ?? (/^(get|request).*Permissions?Async$/.test(call) ? granted : () => {});
      module[call] = isAsync ? (...args) => new Promise((resolve) => resolve(run(...args))) : run;
    }
  }
  globalThis.expo = {
    EventEmitter,
    SharedObject,
    SharedRef: class extends SharedObject {},
    NativeModule: class extends EventEmitter {},
    modules,
    uuidv4: () => ask('uuid'),
    getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    reloadAppAsync: async () => ask('restart'),
  };
  phone.emitFrom = (name, event, data) => modules[name].emit(event, data);
  phone.runTasks = () => {
    for (const taskName of store('tasks').getAllKeys())
      phone.emitFrom('ExpoTaskManager', 'task', { executionInfo: { taskName } });
  };
  phone.taskResults = () => results;
})();
