import android.annotation.SuppressLint
import android.content.Context
import android.content.res.ColorStateList
import android.graphics.Typeface
import android.graphics.drawable.GradientDrawable
import android.graphics.drawable.RippleDrawable
import android.text.TextUtils
import android.text.format.DateFormat
import android.util.TypedValue
import android.view.Gravity
import android.view.ViewGroup.LayoutParams.MATCH_PARENT
import android.view.ViewGroup.LayoutParams.WRAP_CONTENT
import android.widget.Button
import android.widget.LinearLayout
import android.widget.ScrollView
import android.widget.TextView
import java.util.Date

// The app's dark colours, by day too: the phone may light up in a dark room.
private const val BACKGROUND = 0xFF0E181B.toInt()
private const val TEXT = 0xFFF4F5F2.toInt()
private const val MUTED = 0xFFA8B1B2.toInt()
private const val PRIMARY = 0xFFB8CECA.toInt()
private const val SOFT = 0xFF29474E.toInt()

/** What the window of an alarm shows: the time, the texts, and below them the buttons. */
@SuppressLint("ViewConstructor")
class AlarmPage(context: Context, at: Long) : LinearLayout(context) {
  private val texts = column().apply { gravity = Gravity.CENTER }
  private val buttons = column()

  init {
    orientation = VERTICAL
    setBackgroundColor(BACKGROUND)
    // Leaves the phone's own bars their place.
    fitsSystemWindows = true
    // Long texts scroll, so that the buttons stay on the screen.
    val scroll = ScrollView(context).apply { isFillViewport = true }
    scroll.addView(texts)
    addView(scroll, LayoutParams(MATCH_PARENT, 0, 1f))
    addView(buttons)
    buttons.setPadding(dp(24), 0, dp(24), dp(32))
    texts.setPadding(dp(24), dp(48), dp(24), dp(16))
    // Large enough as they are, for those who have chosen large letters too.
    val clock = addText("⏰", 44f, TEXT, lines = 1, unit = TypedValue.COMPLEX_UNIT_DIP)
    clock.importantForAccessibility = IMPORTANT_FOR_ACCESSIBILITY_NO
    val time = DateFormat.getTimeFormat(context).format(Date(at))
    addText(time, 52f, TEXT, lines = 1, unit = TypedValue.COMPLEX_UNIT_DIP)
  }

  fun addTexts(title: String, body: String) {
    addText(title, 24f, TEXT, lines = 4)
    addText(body, 16f, MUTED, lines = 6, font = "Inter_400Regular")
  }

  fun addButton(label: String, isMain: Boolean, onPress: () -> Unit) {
    val shape = GradientDrawable().apply {
      cornerRadius = dp(20).toFloat()
      setColor(if (isMain) PRIMARY else SOFT)
    }
    val button = Button(context).apply {
      text = label
      isAllCaps = false
      typeface = face("Inter_700Bold")
      setTextSize(TypedValue.COMPLEX_UNIT_SP, 17f)
      setTextColor(if (isMain) BACKGROUND else TEXT)
      background = RippleDrawable(ColorStateList.valueOf(MUTED), shape, null)
      minHeight = dp(60)
      setOnClickListener { onPress() }
    }
    buttons.addView(button, LayoutParams(MATCH_PARENT, WRAP_CONTENT).apply { topMargin = dp(12) })
  }

  private fun addText(
    content: String,
    size: Float,
    color: Int,
    lines: Int,
    font: String = "Inter_700Bold",
    unit: Int = TypedValue.COMPLEX_UNIT_SP,
  ): TextView {
    val view = TextView(context).apply {
      text = content
      typeface = face(font)
      gravity = Gravity.CENTER
      maxLines = lines
      ellipsize = TextUtils.TruncateAt.END
      setTextSize(unit, size)
      setTextColor(color)
    }
    texts.addView(view, LayoutParams(MATCH_PARENT, WRAP_CONTENT).apply { topMargin = dp(12) })
    return view
  }

  private fun column() = LinearLayout(context).apply { orientation = VERTICAL }
  private fun face(name: String) = Typeface.createFromAsset(context.assets, "fonts/$name.ttf")
  private fun dp(size: Int) = (size * resources.displayMetrics.density).toInt()
}
