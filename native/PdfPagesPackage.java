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
 * The app's view of PDFs. Of one that is locked with a password Android says so by a SecurityException, which the
 * package's own view doesn't catch: the app would end.
 *
 * <p>react-native.config.js puts this in the place of the package's own.
 */
public class PdfPagesPackage extends PdfRendererPackage {
  @Override
  public List<ViewManager> createViewManagers(ReactApplicationContext context) {
    return Collections.<ViewManager>singletonList(new PagesManager(context));
  }

  private static class PagesManager extends PdfRendererViewManager {
    /** In the place of the page and of the number of pages. PdfView.tsx knows it. */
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
            // The package's event of a failure gives no reason.
            PagesManager.this.onPageChange(this, LOCKED, LOCKED);
          }
        }
      };
    }
  }
}
