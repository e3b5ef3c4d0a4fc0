const LEFT_OUT = require.resolve('./leftOut.js');

/**
 * Modules (`name`) that packages (`by`) would add to the browser's first script, although the app doesn't use them. The
 * app can still import such a component, because Babel changes the import to the component's own file.
 */
const UNUSED = [
  // The router imports all of react-native-web, and with it these components.
  {
    by: /react-native-web[\\/]dist[\\/]index\.js$/,
    name: /\/(FlatList|SectionList|VirtualizedList|Touchable|CheckBox|Picker|ProgressBar)$/,
  },
  // `Animated.FlatList` and `Animated.SectionList`. The app's lists use FlashList.
  { by: /react-native-web[\\/].*Animated(Flat|Section)List\.js$/, name: /exports\/(Flat|Section)List$/ },
  // The router only asks whether the glass effect is available, which it isn't in browsers.
  { by: /expo-glass-effect[\\/]build[\\/]index\.js$/, name: /\/Glass(View|Container)$/ },
  // Supabase's analytics tables and edge functions.
  { by: /@supabase[\\/]storage-js[\\/]/, name: /^iceberg-js$/ },
  { by: /@supabase[\\/]supabase-js[\\/]/, name: /^@supabase\/functions-js$/ },
  // Browsers parse the transforms of an SVG themselves.
  { by: /react-native-svg[\\/].*extractTransform\.js$/, name: /\/transform(ToRn)?$/ },
  // `app.config.js` turns the sitemap off.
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
