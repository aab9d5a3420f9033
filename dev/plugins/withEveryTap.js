const { withMainActivity } = require('expo/config-plugins');

const IMPORTS = `import android.content.Intent
import com.facebook.react.common.LifecycleState
`;
const CREATE = /^ +super\.onCreate\(null\)\n {2}}\n/m;
const FORGET = `    // the phone had ended the app: what its first intent asked for was opened long ago
    if (savedInstanceState != null) intent = Intent(Intent.ACTION_MAIN)
`;
const WAIT = `
  override fun onNewIntent(intent: Intent) {
    val host = reactHost ?: return super.onNewIntent(intent)
    val isShown = host.lifecycleState != LifecycleState.BEFORE_CREATE
    if (isShown && host.currentReactContext != null) return super.onNewIntent(intent)
    setIntent(intent)
    window.decorView.postDelayed({ if (!isDestroyed) onNewIntent(intent) }, 100)
  }
`;

/**
 * Android often ends an app that is out of view, and keeps its page in the list of open apps. A tap on a notification
 * then comes before React Native runs, which drops it, and after the first intent, whose notification would open again.
 */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const activity = mod.modResults;
    if (activity.contents.includes(WAIT)) return mod;
    if (!CREATE.test(activity.contents)) {
      throw new Error('The template of MainActivity.kt has changed: look at how it starts.');
    }
    activity.contents = activity.contents
      .replace(CREATE, (start) => FORGET + start + WAIT)
      .replace(/^import /m, `${IMPORTS}$&`);
    return mod;
  });
