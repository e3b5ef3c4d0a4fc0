import { RemoteImage } from '@/services/device/media/RemoteImage';
import type { RemoteImageProps } from '@/services/device/media/RemoteImage.types';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';

type ProtectedImageProps = Omit<RemoteImageProps, 'source' | 'cachePolicy'> & { uri: string };

/** A picture that may ask for the account's credentials. Another account loads it anew. */
export function ProtectedImage({ uri, recyclingKey = uri, ...image }: ProtectedImageProps) {
  const { sourceFor, cachePolicyFor, accountKey } = useProtectedMedia();
  return (
    <RemoteImage
      key={`${accountKey}:${uri}`}
      {...image}
      source={sourceFor(uri)}
      cachePolicy={cachePolicyFor(uri)}
      recyclingKey={`${accountKey}:${recyclingKey}`}
    />
  );
}
