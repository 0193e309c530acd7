import android.app.Activity
import android.app.Application
import android.app.NotificationManager
import android.content.Intent
import android.net.Uri
import android.os.Build
import android.os.Bundle
import android.view.WindowManager.LayoutParams

/** An alarm that nobody has answered for longer is left to its notification. */
private const val LONGEST_WAIT_MS = 60 * 60 * 1000

/**
 * The window of an alarm, over the lock screen too. React has no part in it: it would take this window for the app's,
 * and open here whatever waits in the background, such as the screen that asks for a project's PIN.
 */
class ReminderAlarmActivity : Activity() {
  private val otherWindows = OtherWindows()
  private val sound by lazy { AlarmSound(this) }

  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    // Up to Android 8.0, a phone doesn't know the manifest's `showWhenLocked` and `turnScreenOn`.
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.O_MR1) {
      @Suppress("DEPRECATION")
      window.addFlags(LayoutParams.FLAG_SHOW_WHEN_LOCKED or LayoutParams.FLAG_TURN_SCREEN_ON)
    }
    application.registerActivityLifecycleCallbacks(otherWindows)
    intent.getBundleExtra("notification")?.let { show(it) } ?: finish()
  }

  override fun onDestroy() {
    application.unregisterActivityLifecycleCallbacks(otherWindows)
    sound.stop()
    super.onDestroy()
  }

  /** Only the alarm's buttons end it. */
  @Suppress("OVERRIDE_DEPRECATION")
  override fun onBackPressed() {}

  private fun show(alarm: Bundle) {
    val id = alarm.getString("id").hashCode()
    val data = alarm.getBundle("data") ?: Bundle()
    val link = data.getString("deepLink").orEmpty()
    val page = AlarmPage(this, data.getString("triggerAt")?.toLongOrNull() ?: System.currentTimeMillis())
    page.addTexts(alarm.getString("title").orEmpty(), alarm.getString("body").orEmpty())
    if (link != "") page.addButton(data.getString("openLabel").orEmpty(), isMain = false) { open(link, id) }
    page.addButton(data.getString("dismissLabel").orEmpty(), isMain = true) { close(id) }
    setContentView(page)
    sound.follow(id)
  }

  private val notifications get() = getSystemService(NotificationManager::class.java)

  /** Opens the app. This window closes by itself as soon as the app's own window is there. */
  private fun open(link: String, id: Int) {
    sound.stop()
    notifications.cancel(id)
    // The time tells the app whether it has opened this link before: a phone may hand it in again.
    val marked = Uri.parse("$link?opened=${System.currentTimeMillis()}")
    startActivity(Intent(Intent.ACTION_VIEW, marked).setPackage(packageName))
  }

  /** Ends the sound too. If several alarms rang, the next one takes this one's place. */
  private fun close(id: Int) {
    sound.stop()
    notifications.cancel(id)
    val since = System.currentTimeMillis() - LONGEST_WAIT_MS
    val others = notifications.activeNotifications.filter { it.id != id && it.postTime > since }
    // Only alarms have this extra: their library keeps there what they were made of.
    val next = others.firstNotNullOfOrNull { it.notification.extras.getBundle("notifee.notification") }
    if (next != null) show(next) else finish()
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
