/** @type {import('expo/config').ExpoConfig} */
module.exports = {
  name: 'Marrowtide',
  slug: 'marrowtide',
  scheme: 'marrowtide',
  version: '1.0.0',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  backgroundColor: '#0C0A09',
  ios: { bundleIdentifier: 'app.marrowtide.mobile', supportsTablet: true },
  android: { package: 'app.marrowtide.mobile' },
  web: { bundler: 'metro', output: 'single' },
  plugins: [['expo-router', { root: 'src/app', asyncRoutes: { web: true, default: false } }]],
  experiments: { reactCompiler: true, typedRoutes: true },
};
