const { withMainActivity } = require('expo/config-plugins');

const CREATE = /^ +super\.onCreate\(null\)\n {2}}\n/m;

/** A plugin that adds Kotlin lines to the generated activity: imports, what its `onCreate` does first, and functions. */
module.exports =
  ({ imports, first, functions }) =>
  (config) =>
    withMainActivity(config, (mod) => {
      const activity = mod.modResults;
      if (activity.contents.includes(functions)) return mod;
      if (!CREATE.test(activity.contents)) {
        throw new Error('The template of MainActivity.kt has changed: look at how it starts.');
      }
      activity.contents = activity.contents
        .replace(CREATE, (start) => first + start + functions)
        .replace(/^import /m, `${imports}$&`);
      return mod;
    });
