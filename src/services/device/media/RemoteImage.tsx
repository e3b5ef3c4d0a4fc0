import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';
import type { RemoteImageProps } from './RemoteImage.types';

export function RemoteImage({
  alt,
  fit = 'contain',
  anchor,
  fadeMs = 0,
  onLoad,
  style,
  ...image
}: RemoteImageProps) {
  return (
    <Image
      {...image}
      accessible={Boolean(alt)}
      alt={alt}
      contentFit={fit}
      contentPosition={anchor}
      transition={fadeMs}
      onLoad={({ source }) => onLoad?.(source)}
      style={style as StyleProp<ImageStyle>}
    />
  );
}
