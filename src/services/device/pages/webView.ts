/** The package fails when it is loaded in a build without its native module, and would take its importers along. */
function findWebView(): typeof import('react-native-webview').WebView | undefined {
  try {
    return require('react-native-webview').WebView;
  } catch {
    return undefined;
  }
}

export const WebView = findWebView();
