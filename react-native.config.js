/** In the place of a package's own classes for Android stand the app's, which say why. */
const ownPackage = (name) => ({
  platforms: {
    android: {
      packageImportPath: `import app.marrowtide.mobile.${name};`,
      packageInstance: `new ${name}()`,
    },
  },
});

module.exports = {
  dependencies: {
    'react-native-webview': ownPackage('WebPagesPackage'),
    'react-native-pdf-renderer': ownPackage('PdfPagesPackage'),
  },
};
