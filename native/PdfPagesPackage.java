package app.marrowtide.mobile;

import com.facebook.react.bridge.ReactApplicationContext;
import com.facebook.react.uimanager.ThemedReactContext;
import com.facebook.react.uimanager.ViewManager;
import com.github.douglasjunior.reactNativePdfRenderer.PdfRendererPackage;
import com.github.douglasjunior.reactNativePdfRenderer.modules.PdfRendererRecyclerView;
import com.github.douglasjunior.reactNativePdfRenderer.modules.PdfRendererViewManager;
import java.io.File;
import java.io.IOException;
import java.util.Collections;
import java.util.List;

/**
 * The view that shows PDFs. For a PDF that is locked with a password, Android throws a SecurityException. The package's
 * own view doesn't catch it, so the app would crash.
 *
 * <p>react-native.config.js replaces the package's own class by this one.
 */
public class PdfPagesPackage extends PdfRendererPackage {
  @Override
  public List<ViewManager> createViewManagers(ReactApplicationContext context) {
    return Collections.<ViewManager>singletonList(new PagesManager(context));
  }

  private static class PagesManager extends PdfRendererViewManager {
    /** Reported instead of the page and the number of pages, for PdfView.tsx. */
    private static final int LOCKED = -1;

    private final ReactApplicationContext appContext;

    PagesManager(ReactApplicationContext context) {
      super(context);
      appContext = context;
    }

    @Override
    protected PdfRendererRecyclerView createViewInstance(ThemedReactContext context) {
      return new PdfRendererRecyclerView(appContext, this) {
        @Override
        public void updateSource(File file) throws IOException {
          try {
            super.updateSource(file);
          } catch (SecurityException locked) {
            // Doesn't use the package's error event, because that gives no reason.
            PagesManager.this.onPageChange(this, LOCKED, LOCKED);
          }
        }
      };
    }
  }
}
