import android.annotation.TargetApi
import android.app.Notification
import android.app.NotificationManager
import android.content.Context
import android.media.AudioAttributes
import android.media.AudioManager
import android.media.Ringtone
import android.media.RingtoneManager
import android.os.Build
import android.os.Handler
import android.os.Looper

private const val LOOK_AGAIN_MS = 2000L

/**
 * Lets an alarm ring on. Android plays the sound of one notification at a time: any message that arrives would end
 * that of the alarm.
 */
@TargetApi(Build.VERSION_CODES.P)
class AlarmSound(private val context: Context) {
  private val notifications = context.getSystemService(NotificationManager::class.java)
  private val audio = context.getSystemService(AudioManager::class.java)
  private val handler = Handler(Looper.getMainLooper())
  private var own: Ringtone? = null

  /** Looks after the alarm with this notification until it is gone, or another one takes its place. */
  fun follow(id: Int) {
    stop()
    // Up to Android 8.1, an app can't repeat a sound in this way.
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) handler.postDelayed({ look(id) }, LOOK_AGAIN_MS)
  }

  fun stop() {
    handler.removeCallbacksAndMessages(null)
    silence()
  }

  private fun silence() {
    own?.stop()
    own = null
  }

  private fun look(id: Int) {
    val alarm = notifications.activeNotifications.find { it.id == id } ?: return stop()
    val rings = audio.activePlaybackConfigurations.any { it.audioAttributes.usage == AudioAttributes.USAGE_ALARM }
    // Nobody wants an alarm in their ear.
    val isCalling = audio.mode != AudioManager.MODE_NORMAL
    if (isCalling || !rings) silence()
    if (!isCalling && !rings) own = soundOf(alarm.notification)?.apply { play() }
    handler.postDelayed({ look(id) }, LOOK_AGAIN_MS)
  }

  /** The sound that the user has chosen for alarms. None if they are to be silent. */
  private fun soundOf(alarm: Notification): Ringtone? {
    val channel = notifications.getNotificationChannel(alarm.channelId) ?: return null
    if (channel.importance < NotificationManager.IMPORTANCE_DEFAULT) return null
    return RingtoneManager.getRingtone(context, channel.sound ?: return null)?.apply {
      audioAttributes = channel.audioAttributes
      isLooping = true
    }
  }
}
