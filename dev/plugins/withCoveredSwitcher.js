const intoActivity = require('./intoActivity');

/**
 * The list of open apps would show payslips: React Native draws nothing more once the app is left, so the privacy shield
 * comes too late for it.
 */
module.exports = intoActivity({
  imports: `import android.view.WindowManager
`,
  first: `    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.TIRAMISU) setRecentsScreenshotEnabled(false)
`,
  functions: `
  override fun onPause() {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.TIRAMISU) window.addFlags(WindowManager.LayoutParams.FLAG_SECURE)
    super.onPause()
  }

  override fun onResume() {
    window.clearFlags(WindowManager.LayoutParams.FLAG_SECURE)
    super.onResume()
  }
`,
});
