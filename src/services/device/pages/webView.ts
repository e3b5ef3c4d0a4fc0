/** In a build without the native module, the package throws as soon as it is loaded. */
function findWebView(): typeof import('react-native-webview').WebView | undefined {
  try {
    return require('react-native-webview').WebView;
  } catch {
    return undefined;
  }
}

export const WebView = findWebView();
