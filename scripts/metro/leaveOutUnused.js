const LEFT_OUT = require.resolve('./leftOut.js');

/**
 * Code that packages bring to the browser's first script only because they offer it. Whoever imports one of these
 * components by its name still gets it: Babel leads such imports straight to its file.
 */
const UNUSED = [
  // The router takes all of React Native at once.
  {
    by: /react-native-web[\\/]dist[\\/]index\.js$/,
    name: /\/(FlatList|SectionList|VirtualizedList|Touchable|CheckBox|Picker|ProgressBar)$/,
  },
  // `Animated.FlatList` and `Animated.SectionList`: our lists are FlashList's.
  { by: /react-native-web[\\/].*Animated(Flat|Section)List\.js$/, name: /exports\/(Flat|Section)List$/ },
  // The router only asks whether there is glass, and a browser has none.
  { by: /expo-glass-effect[\\/]build[\\/]index\.js$/, name: /\/Glass(View|Container)$/ },
  // The storage's tables for analytics, and the platform's functions.
  { by: /@supabase[\\/]storage-js[\\/]/, name: /^iceberg-js$/ },
  { by: /@supabase[\\/]supabase-js[\\/]/, name: /^@supabase\/functions-js$/ },
  // Browsers read a drawing's transforms themselves.
  { by: /react-native-svg[\\/].*extractTransform\.js$/, name: /\/transform(ToRn)?$/ },
  // `app.config.js` turns it off.
  { by: /expo-router[\\/]build[\\/]/, name: /\/Sitemap$/ },
];

function leaveOutUnused(config) {
  const { resolveRequest } = config.resolver;
  config.resolver.resolveRequest = (context, imported, platform) =>
    platform === 'web' &&
    UNUSED.some(({ by, name }) => name.test(imported) && by.test(context.originModulePath))
      ? { type: 'sourceFile', filePath: LEFT_OUT }
      : (resolveRequest ?? context.resolveRequest)(context, imported, platform);
  return config;
}

module.exports = { leaveOutUnused };
