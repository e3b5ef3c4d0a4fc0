/*
 * Shows a picture in an `img` element that stays transparent until it has loaded, then fades in.
 * `loaded` remembers the last address that was shown with its cache key, which decides whether a
 * new address is used at all.
 */
import { type CSSProperties, useState } from 'react';
import { View } from 'react-native';
import { useMediaAddress } from './browserMedia';
import type { RemoteImageProps } from './RemoteImage.types';

export function RemoteImage(props: RemoteImageProps) {
  const { source, alt = '', fit = 'contain', anchor, fadeMs = 0, onLoad, onError, style } = props;
  const latestAddress = useMediaAddress(source, () => onError?.());
  const [loaded, setLoaded] = useState<{ address: string; cacheKey?: string }>();
  // Some links are signed anew with each response. Without this, the same picture would disappear and load again.
  const cacheKey = source?.headers ? undefined : source?.cacheKey;
  // If address A has loaded with key K and a response brings address B with the same K, A stays.
  // Without a key, the latest address is used.
  const address = cacheKey && loaded?.cacheKey === cacheKey ? loaded.address : latestAddress;
  const imageStyle: CSSProperties = {
    position: 'absolute',
    width: '100%',
    height: '100%',
    objectFit: fit,
    objectPosition: anchor,
    opacity: loaded?.address === address ? 1 : 0,
    transition: `opacity ${fadeMs}ms`,
  };

  return (
    <View style={style}>
      {address ? (
        <img
          key={address}
          src={address}
          alt={alt}
          decoding="async"
          draggable={false}
          onLoad={({ currentTarget: { naturalWidth: width, naturalHeight: height } }) => {
            // Makes the picture visible, since `loaded.address` now equals `address`.
            setLoaded({ address, cacheKey });
            onLoad?.({ width, height });
          }}
          onError={onError}
          style={imageStyle}
        />
      ) : null}
    </View>
  );
}
