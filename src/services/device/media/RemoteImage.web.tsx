import { type CSSProperties, useState } from 'react';
import { View } from 'react-native';
import { useMediaAddress } from './browserMedia';
import type { RemoteImageProps } from './RemoteImage.types';

export function RemoteImage(props: RemoteImageProps) {
  const { source, alt = '', fit = 'contain', anchor, fadeMs = 0, onLoad, onError, style } = props;
  const address = useMediaAddress(source, () => onError?.());
  const [loadedAddress, setLoadedAddress] = useState<string>();
  const imageStyle: CSSProperties = {
    position: 'absolute',
    width: '100%',
    height: '100%',
    objectFit: fit,
    objectPosition: anchor,
    opacity: loadedAddress === address ? 1 : 0,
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
            setLoadedAddress(address);
            onLoad?.({ width, height });
          }}
          onError={onError}
          style={imageStyle}
        />
      ) : null}
    </View>
  );
}
