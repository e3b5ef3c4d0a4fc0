/** Replaces a package's Android class by the app's own. Each of these classes explains why. */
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
