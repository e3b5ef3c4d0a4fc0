import { Image } from 'expo-image';
import { type ImageStyle, Platform, type StyleProp, useWindowDimensions, View } from 'react-native';
import type { RemoteImageProps } from './RemoteImage.types';

/** Android crashes an app that draws a picture of more than 100 MB, with four bytes per pixel. */
const MAX_PIXELS = 25_000_000;

export function RemoteImage({ isZoomable = false, ...image }: RemoteImageProps) {
  if (isZoomable && Platform.OS === 'android') return <LargeImage {...image} />;
  return <PlainImage {...image} allowDownscaling={!isZoomable} />;
}

function PlainImage({
  alt,
  fit = 'contain',
  anchor,
  fadeMs = 0,
  onLoad,
  style,
  ...image
}: RemoteImageProps & { allowDownscaling?: boolean }) {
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

/**
 * A picture on Android that can be zoomed. The package either scales a picture down to its view or loads it at full
 * size, however large. So the view has the size of the largest picture that Android can draw, and is scaled down.
 */
function LargeImage({ style, ...image }: RemoteImageProps) {
  const { width, height, scale } = useWindowDimensions();
  const factor = Math.max(1, Math.sqrt(MAX_PIXELS / (width * height)) / scale);
  const [size, offset] = [`${100 * factor}%`, `${50 * (1 - factor)}%`] as const;
  const enlarged = { position: 'absolute', width: size, height: size, left: offset, top: offset } as const;
  return (
    <View style={style}>
      <PlainImage {...image} style={[enlarged, { transform: [{ scale: 1 / factor }] }]} />
    </View>
  );
}
