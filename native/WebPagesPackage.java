package app.marrowtide.mobile;

import android.graphics.Bitmap;
import android.net.Uri;
import android.os.Message;
import android.view.View;
import android.webkit.ConsoleMessage;
import android.webkit.GeolocationPermissions;
import android.webkit.PermissionRequest;
import android.webkit.ValueCallback;
import android.webkit.WebChromeClient;
import android.webkit.WebView;
import com.facebook.react.bridge.ReactApplicationContext;
import com.facebook.react.uimanager.ThemedReactContext;
import com.facebook.react.uimanager.ViewManager;
import com.reactnativecommunity.webview.RNCWebView;
import com.reactnativecommunity.webview.RNCWebViewManager;
import com.reactnativecommunity.webview.RNCWebViewManagerImpl;
import com.reactnativecommunity.webview.RNCWebViewPackage;
import com.reactnativecommunity.webview.RNCWebViewWrapper;
import java.util.Collections;
import java.util.List;

/**
 * Web views in which no page gets the microphone, the camera or the location. The package's own web views grant every
 * page the permissions that the app has: once the user had dictated a message, any website could record them.
 *
 * <p>react-native.config.js replaces the package's own class by this one.
 */
public class WebPagesPackage extends RNCWebViewPackage {
  @Override
  public List<ViewManager> createViewManagers(ReactApplicationContext context) {
    return Collections.<ViewManager>singletonList(new PageManager());
  }

  private static class PageManager extends RNCWebViewManager {
    private final RNCWebViewManagerImpl maker = new RNCWebViewManagerImpl(true);

    @Override
    protected RNCWebViewWrapper createViewInstance(ThemedReactContext context) {
      return maker.createViewInstance(context, new Page(context));
    }
  }

  /** Wraps each client that the package sets. It sets a new one whenever a property of the view changes. */
  private static class Page extends RNCWebView {
    private WebChromeClient packageClient;

    Page(ThemedReactContext context) {
      super(context);
    }

    @Override
    public void setWebChromeClient(WebChromeClient client) {
      packageClient = client;
      // Sets the package's own client first, because the package then completes it.
      super.setWebChromeClient(client);
      if (client != null) super.setWebChromeClient(new RefusingClient(client));
    }

    /** Returns the package's own client, which the package expects here. */
    @Override
    public WebChromeClient getWebChromeClient() {
      return packageClient;
    }
  }

  /** Refuses permissions, and passes everything else on to the package's client. */
  private static class RefusingClient extends WebChromeClient {
    private final WebChromeClient client;

    RefusingClient(WebChromeClient client) {
      this.client = client;
    }

    @Override
    public void onPermissionRequest(PermissionRequest request) {
      request.deny();
    }

    @Override
    public void onGeolocationPermissionsShowPrompt(String origin, GeolocationPermissions.Callback callback) {
      callback.invoke(origin, false, false);
    }

    @Override
    public boolean onCreateWindow(WebView view, boolean isDialog, boolean isUserGesture, Message result) {
      return client.onCreateWindow(view, isDialog, isUserGesture, result);
    }

    @Override
    public boolean onConsoleMessage(ConsoleMessage message) {
      return client.onConsoleMessage(message);
    }

    @Override
    public void onProgressChanged(WebView view, int progress) {
      client.onProgressChanged(view, progress);
    }

    @Override
    public boolean onShowFileChooser(WebView view, ValueCallback<Uri[]> callback, FileChooserParams params) {
      return client.onShowFileChooser(view, callback, params);
    }

    @Override
    public Bitmap getDefaultVideoPoster() {
      return client.getDefaultVideoPoster();
    }

    @Override
    public void onShowCustomView(View view, CustomViewCallback callback) {
      client.onShowCustomView(view, callback);
    }

    @Override
    public void onHideCustomView() {
      client.onHideCustomView();
    }
  }
}
