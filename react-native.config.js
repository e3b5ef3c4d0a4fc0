/** Replaces the Android class of a package by one from native/. Each of these classes says why. */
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
