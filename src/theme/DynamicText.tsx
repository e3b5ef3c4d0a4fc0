import type { ComponentPropsWithRef } from 'react';
import { Text } from 'react-native';
import { useTheme } from './ThemeProvider';

/** The app's text element. It starts anew when the device's text size changes: a drawn text keeps the old one. */
export function DynamicText(props: ComponentPropsWithRef<typeof Text>) {
  const { systemFontScale } = useTheme();
  return <Text key={systemFontScale} {...props} />;
}
