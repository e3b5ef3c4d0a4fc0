import User from 'lucide-react-native/icons/user';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconSource } from './Icon';
import { Text } from './Text';
import { type Color, type Face, resolveColor } from './typography';

type AvatarProps = {
  uri?: string | null;
  /** Without a picture, the avatar shows `initials`, the first letter of `name`, or `icon`. */
  name?: string | null;
  initials?: string;
  icon?: IconSource;
  size?: number;
  fill?: Color;
  color?: Color;
  textSize?: number;
  weight?: Face;
  /** Without this, screen readers skip the avatar, because the name is next to it. */
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
};

/**
 * A picture, letters or an icon in a circle. The letters don't follow the user's text size, because the circle doesn't.
 */
export function Avatar(props: AvatarProps) {
  const { uri, name, icon = User, size = 36, fill = 'accentSoft', color = 'primary' } = props;
  const { textSize, weight = 'semiBold', accessibilityLabel, style } = props;
  const { colors } = useTheme();
  const [failedUri, setFailedUri] = useState<string>();
  const letters = props.initials ?? [...(name?.trim() ?? '')][0]?.toUpperCase();
  const circle = { width: size, height: size, borderRadius: size / 2 };

  return (
    <View
      {...(accessibilityLabel
        ? { accessible: true, role: 'img', 'aria-label': accessibilityLabel }
        : { 'aria-hidden': true })}
      style={[styles.avatar, circle, { backgroundColor: resolveColor(colors, fill) }, style]}
    >
      {uri && uri !== failedUri ? (
        <RemoteImage
          source={{ uri }}
          fit="cover"
          cachePolicy="memory-disk"
          recyclingKey={uri}
          onError={() => setFailedUri(uri)}
          style={StyleSheet.absoluteFill}
        />
      ) : letters ? (
        <Text
          size={textSize ?? size * 0.42}
          weight={weight}
          color={color}
          scaled={false}
          allowFontScaling={false}
        >
          {letters}
        </Text>
      ) : (
        <Icon source={icon} size={size * 0.55} color={color} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  avatar: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
