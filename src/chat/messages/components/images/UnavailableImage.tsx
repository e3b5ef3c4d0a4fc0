/*
 * Stands in for an image that failed to load with a `SiteRow` that opens the image's link when
 * pressed.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import { openLinkedImage } from '@/chat/messages/data/imageActions';
import type { ShownImage } from '@/chat/messages/data/imageFiles';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { SiteRow } from './SiteRow';

type UnavailableImageProps = { image: ShownImage; domain: string | null };

/** Names the site of an image that didn't load, and leads there. */
export function UnavailableImage({ image, domain }: UnavailableImageProps) {
  const copy = useCopy(getChatSecondaryCopy);
  // `domain` is null when there is no site to name, so the row then carries the label for a
  // generated image instead.
  const name = domain ?? copy.text('media.generatedImage');
  return (
    <SiteRow name={name} endIcon={ExternalLink} role="link" onPress={() => openLinkedImage(image, copy)} />
  );
}
