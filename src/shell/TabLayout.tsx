import { useNavigation, useRoute } from 'expo-router';
import { Tabs } from 'expo-router/tabs';
import { Easing } from 'react-native';
import { MARKETPLACE_NAMES, MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { ScreenSurface } from './ScreenSurface';

/** The tab bar is never shown: tabs are opened by their paths. */
export function TabLayout() {
  const navigation = useNavigation();
  const route = useRoute();
  // If tabs were opened on top of other screens, for example by a notification, going back leads to those screens.
  const isFirstInStack = navigation.getState()?.routes[0]?.key === route.key;
  const { locale } = useLocalization();
  const { colors } = useTheme();
  return (
    <Tabs
      backBehavior={isFirstInStack ? 'firstRoute' : 'history'}
      screenOptions={{
        headerShown: false,
        sceneStyle: { backgroundColor: colors.background },
        tabBarStyle: { display: 'none', height: 0 },
        animation: 'shift',
        transitionSpec: {
          animation: 'timing',
          config: { duration: 220, easing: Easing.out(Easing.cubic) },
        },
      }}
      screenLayout={({ children }) => <ScreenSurface>{children}</ScreenSurface>}
    >
      <Tabs.Screen name="index" />
      <Tabs.Screen name="meetings" />
      <Tabs.Screen name="recipes" />
      <Tabs.Screen name="library" options={{ title: MEDIA_LIBRARY_NAMES[locale] }} />
      <Tabs.Screen name="marketplace" options={{ title: MARKETPLACE_NAMES[locale] }} />
      <Tabs.Screen name="projects" />
      <Tabs.Screen name="profile" />
    </Tabs>
  );
}
