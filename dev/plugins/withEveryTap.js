const intoActivity = require('./intoActivity');

/**
 * Android often ends an app that is out of view, and keeps its page in the list of open apps. A tap on a notification
 * then comes before React Native runs, which drops it, and after the first intent, whose notification would open again.
 */
module.exports = intoActivity({
  imports: `import android.content.Intent
import com.facebook.react.common.LifecycleState
`,
  first: `    // the phone had ended the app: what its first intent asked for was opened long ago
    if (savedInstanceState != null) intent = Intent(Intent.ACTION_MAIN)
`,
  functions: `
  override fun onNewIntent(intent: Intent) {
    val host = reactHost ?: return super.onNewIntent(intent)
    val isShown = host.lifecycleState != LifecycleState.BEFORE_CREATE
    if (isShown && host.currentReactContext != null) return super.onNewIntent(intent)
    setIntent(intent)
    window.decorView.postDelayed({ if (!isDestroyed) onNewIntent(intent) }, 100)
  }

  /** A background task that ends in the moment of a start takes React Native along, and the next one draws nothing. */
  override fun onPostResume() {
    super.onPostResume()
    window.decorView.postDelayed({
      val host = reactHost
      val isInFront = lifecycle.currentState == androidx.lifecycle.Lifecycle.State.RESUMED
      if (isInFront && host?.lifecycleState == LifecycleState.BEFORE_CREATE) host.onHostResume(this, this)
    }, 2000)
  }
`,
});
