package app.marrowtide.mobile;

import android.graphics.Rect;
import android.os.Build;
import android.view.View;
import com.facebook.react.uimanager.util.ReactFindViewUtil;
import java.util.Collections;

/**
 * The strip at the screen's edge from which a swipe opens the chats. Android would take that swipe as "back", and leave
 * the app.
 *
 * <p>An app may keep 200 dp of an edge for itself: here those in the middle of the strip, within a thumb's reach. The
 * rest of the edge stays the system's, and all of it does while the strip isn't on screen.
 */
final class SwipeStrip {
  private static final int GRANTED_DP = 200;

  private static final ReactFindViewUtil.OnMultipleViewsFoundListener LISTENER =
      (strip, id) -> strip.addOnLayoutChangeListener(
          (view, left, top, right, bottom, oldLeft, oldTop, oldRight, oldBottom) ->
              keepFromSystem(view, right - left, bottom - top));

  private SwipeStrip() {}

  /** Also for an activity that is made anew: the listener is the same one. */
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
