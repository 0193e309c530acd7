import android.app.Activity
import android.app.Application
import android.os.Build
import android.os.Bundle
import android.view.WindowManager.LayoutParams
import com.facebook.react.ReactActivity
import com.facebook.react.ReactActivityDelegate
import com.facebook.react.defaults.DefaultNewArchitectureEntryPoint.fabricEnabled
import com.facebook.react.defaults.DefaultReactActivityDelegate
import expo.modules.ReactActivityDelegateWrapper

/** The window of an alarm. What it draws is the component "reminder-alarm", which gets the notification. */
class ReminderAlarmActivity : ReactActivity() {
  private val otherWindows = OtherWindows()

  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(null)
    // Up to Android 8.0, a phone doesn't know the manifest's `showWhenLocked` and `turnScreenOn`.
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.O_MR1) {
      @Suppress("DEPRECATION")
      window.addFlags(LayoutParams.FLAG_SHOW_WHEN_LOCKED or LayoutParams.FLAG_TURN_SCREEN_ON)
    }
    application.registerActivityLifecycleCallbacks(otherWindows)
  }

  override fun onDestroy() {
    application.unregisterActivityLifecycleCallbacks(otherWindows)
    super.onDestroy()
  }

  override fun getMainComponentName(): String = "reminder-alarm"

  override fun createReactActivityDelegate(): ReactActivityDelegate {
    return ReactActivityDelegateWrapper(
      this,
      BuildConfig.IS_NEW_ARCHITECTURE_ENABLED,
      object : DefaultReactActivityDelegate(this, mainComponentName, fabricEnabled) {
        override fun getLaunchOptions(): Bundle =
          Bundle().apply { putBundle("notification", intent.getBundleExtra("notification")) }

        // Only the alarm's buttons end it. Without this, the app beneath would handle the back key.
        override fun onBackPressed(): Boolean = true

        // Ends only what this window draws. The default would also report to the React host, which the app
        // shares, that the app's window is gone.
        override fun onDestroy() {
          reactDelegate?.unloadApp()
        }
      }
    )
  }

  /** Closes the alarm once another window of the app is in front. */
  private inner class OtherWindows : Application.ActivityLifecycleCallbacks {
    override fun onActivityResumed(activity: Activity) {
      if (activity !== this@ReminderAlarmActivity) finish()
    }

    override fun onActivityCreated(activity: Activity, savedInstanceState: Bundle?) {}
    override fun onActivityStarted(activity: Activity) {}
    override fun onActivityPaused(activity: Activity) {}
    override fun onActivityStopped(activity: Activity) {}
    override fun onActivitySaveInstanceState(activity: Activity, outState: Bundle) {}
    override fun onActivityDestroyed(activity: Activity) {}
  }
}
