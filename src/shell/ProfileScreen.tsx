import { Redirect } from 'expo-router';
import { View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';

/** The profile has no screen of its own, so its path opens the home screen. */
export function ProfileScreen() {
  const { colors } = useTheme();
  return (
    <View style={{ flex: 1, backgroundColor: colors.background }}>
      <Redirect href="/" />
    </View>
  );
}
