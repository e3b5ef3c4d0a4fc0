/** Android's web views are the app's own, which give pages no permissions: see the class. */
const android = {
  packageImportPath: 'import app.marrowtide.mobile.WebPagesPackage;',
  packageInstance: 'new WebPagesPackage()',
};

module.exports = { dependencies: { 'react-native-webview': { platforms: { android } } } };
