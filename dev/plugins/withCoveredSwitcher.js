const { withMainActivity } = require('expo/config-plugins');

const IMPORT = `import android.view.WindowManager
`;
const CREATE = /^ +super\.onCreate\(null\)\n {2}}\n/m;
const NO_PICTURE = `    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.TIRAMISU) setRecentsScreenshotEnabled(false)
`;
const OLDER_PHONES = `
  override fun onPause() {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.TIRAMISU) window.addFlags(WindowManager.LayoutParams.FLAG_SECURE)
    super.onPause()
  }

  override fun onResume() {
    window.clearFlags(WindowManager.LayoutParams.FLAG_SECURE)
    super.onResume()
  }
`;

/**
 * The list of open apps would show payslips: React Native draws nothing more once the app is left, so the privacy shield
 * comes too late for it.
 */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const activity = mod.modResults;
    if (activity.contents.includes(OLDER_PHONES)) return mod;
    if (!CREATE.test(activity.contents)) {
      throw new Error('The template of MainActivity.kt has changed: look at how it starts.');
    }
    activity.contents = activity.contents
      .replace(CREATE, (start) => NO_PICTURE + start + OLDER_PHONES)
      .replace(/^import /m, `${IMPORT}$&`);
    return mod;
  });
