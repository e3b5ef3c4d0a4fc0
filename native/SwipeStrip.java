package app.marrowtide.mobile;

import android.graphics.Rect;
import android.os.Build;
import android.view.View;
import com.facebook.react.uimanager.util.ReactFindViewUtil;
import java.util.Collections;

/**
 * The strip at the screen's edge from which a swipe opens the list of chats. Android would take such a swipe for
 * "back", and leave the app.
 *
 * <p>Android lets an app exclude at most 200 dp of an edge from its own gestures. This excludes the middle of the
 * strip, which a thumb can reach. On the rest of the edge, and while the strip isn't on screen, a swipe still means
 * "back".
 */
final class SwipeStrip {
  private static final int GRANTED_DP = 200;

  private static final ReactFindViewUtil.OnMultipleViewsFoundListener LISTENER =
      (strip, id) -> strip.addOnLayoutChangeListener(
          (view, left, top, right, bottom, oldLeft, oldTop, oldRight, oldBottom) ->
              keepFromSystem(view, right - left, bottom - top));

  private SwipeStrip() {}

  /** Can be called again when Android creates a new activity, because the listener is the same object. */
  static void watch() {
    ReactFindViewUtil.addViewsListener(LISTENER, Collections.singleton("swipe-strip"));
  }

  private static void keepFromSystem(View strip, int width, int height) {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.Q) return;
    int granted = (int) (GRANTED_DP * strip.getResources().getDisplayMetrics().density);
    int top = Math.max(0, (height - granted) / 2);
    Rect zone = new Rect(0, top, width, Math.min(height, top + granted));
    strip.setSystemGestureExclusionRects(Collections.singletonList(zone));
  }
}
