import { RemoteImage } from '@/services/device/media/RemoteImage';
import type { RemoteImageProps } from '@/services/device/media/RemoteImage.types';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';

type ProtectedImageProps = Omit<RemoteImageProps, 'source'> & { uri: string };

/** An image that may need the account's credentials. After a switch of accounts, it is loaded again. */
export function ProtectedImage({ uri, recyclingKey = uri, ...image }: ProtectedImageProps) {
  const { sourceFor, cachePolicyFor, accountKey } = useProtectedMedia();
  return (
    <RemoteImage
      key={`${accountKey}:${uri}`}
      cachePolicy={cachePolicyFor(uri)}
      {...image}
      source={sourceFor(uri)}
      recyclingKey={`${accountKey}:${recyclingKey}`}
    />
  );
}
