import Download from 'lucide-react-native/icons/download';
import { StyleSheet, View } from 'react-native';
import { planBelongsToChat, useHarnessPlanState } from '@/chat/activity/stores/harnessPlan';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { AudioPlayer } from '@/media/components/AudioPlayer';
import { MediaGenerationPlaceholder } from '@/media/components/placeholders/MediaGenerationPlaceholder';
import { MusicGenerationPlaceholder } from '@/media/components/placeholders/MusicGenerationPlaceholder';
import { VideoGenerationPlaceholder } from '@/media/components/placeholders/VideoGenerationPlaceholder';
import { VideoPlayer } from '@/media/components/VideoPlayer';
import { YouTubeEmbed } from '@/media/components/YouTubeEmbed';
import { aspectLabelToRatio, normalizeAspectLabel } from '@/media/data/mediaFrame';
import { isMediaPlaceholderCompact } from '@/media/data/mediaPlaceholder';
import { imageAttributionDomain } from '../data/imageAttribution';
import type { MessageMedia, PendingMedia } from '../data/media';
import { GeneratedImagesGrid } from './images/GeneratedImagesGrid';
import { InlineImageGallery } from './images/InlineImageGallery';
import { SiteRow } from './images/SiteRow';
import { useBlockedMedia } from './images/useBlockedMedia';

type Reply = { chatId?: string | null; isStreaming?: boolean };

type Medium = { url: string; coverImageUrl?: string | null };

const isForeign = (address: string) => imageAttributionDomain(address) !== null;
const urlsOf = ({ url, coverImageUrl }: Medium) => (coverImageUrl ? [url, coverImageUrl] : [url]);

type MediaBlocksProps = Reply & {
  media: MessageMedia;
  /** Whether media from other sites are only loaded after a press, as their URLs may contain private text. */
  blocksForeignMedia: boolean;
};

/** Shows all media of a reply, above its text. */
export function MediaBlocks({ media, chatId, isStreaming, blocksForeignMedia }: MediaBlocksProps) {
  const { pendingMedia, generatedImages, inlineImages, youtubeVideos, videos, audios } = media;
  const { text, formatNumber } = useCopy(getChatSecondaryCopy);
  const pictures = [...generatedImages, ...inlineImages];
  const foreignUrls = [...pictures, ...videos, ...audios].flatMap(urlsOf).filter(isForeign);
  const { blockedUrls, allow } = useBlockedMedia(chatId, foreignUrls, blocksForeignMedia);
  // The URLs that the user has allowed before are still being read.
  if (!blockedUrls) return null;

  const allowed = <Kind extends Medium>(list: Kind[]) =>
    list.filter((medium) => !urlsOf(medium).some((address) => blockedUrls.includes(address)));
  const isPictureBlocked = allowed(pictures).length < pictures.length;
  const sites = [...new Set(blockedUrls.map(imageAttributionDomain))];
  const siteNames = sites.length > 2 ? `${sites[0]} +${formatNumber(sites.length - 1)}` : sites.join(', ');
  return (
    <>
      {blockedUrls.length > 0 && (
        <SiteRow
          name={isPictureBlocked ? text('media.imageFrom', { domain: siteNames }) : siteNames}
          endIcon={Download}
          role="button"
          onPress={() => void allow(blockedUrls)}
        />
      )}
      {/* After a reply has ended, nothing is being generated, even if its text says so. */}
      {isStreaming && pendingMedia && (
        <PendingBlock media={pendingMedia} chatId={chatId} isStreaming={isStreaming} />
      )}
      <GeneratedImagesGrid images={allowed(generatedImages)} chatId={chatId} />
      <InlineImageGallery images={allowed(inlineImages)} chatId={chatId} />
      {youtubeVideos.map(({ videoId, url }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a reply may show the same video twice.
        <View key={`${index} ${videoId}`} style={styles.block}>
          <YouTubeEmbed videoId={videoId} url={url} />
        </View>
      ))}
      {allowed(videos).map(({ url }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a reply may show the same video twice.
        <View key={`${index} ${url}`} style={styles.block}>
          <VideoPlayer url={url} showControls chatId={chatId} />
        </View>
      ))}
      {allowed(audios).map((audio) => (
        <View key={audio.url} style={styles.block}>
          <AudioPlayer {...audio} chatId={chatId} />
        </View>
      ))}
    </>
  );
}

/** An image placeholder is smaller if the image is only one step of a plan. */
function PendingBlock({ media, chatId, isStreaming }: Reply & { media: PendingMedia }) {
  const plan = useHarnessPlanState();
  const steps = plan && planBelongsToChat(plan, chatId, isStreaming) ? plan.todos.length : 0;
  const compact = media.kind === 'image' && isMediaPlaceholderCompact(steps);
  return (
    <View style={compact ? styles.compact : styles.block}>
      <Placeholder {...media} compact={compact} />
    </View>
  );
}

function Placeholder({ kind, aspectLabel, progress, compact }: PendingMedia & { compact: boolean }) {
  if (kind === 'music') return <MusicGenerationPlaceholder />;
  const shape = {
    aspect: aspectLabelToRatio(aspectLabel || (kind === 'video' ? '16:9' : '')),
    aspectLabel: normalizeAspectLabel(aspectLabel || (kind === 'video' ? '16:9' : '')),
  };
  return kind === 'video' ? (
    <VideoGenerationPlaceholder {...shape} progress={progress} />
  ) : (
    <MediaGenerationPlaceholder {...shape} progress={progress} compact={compact} />
  );
}

const styles = StyleSheet.create({ block: { marginVertical: 12 }, compact: { marginVertical: 8 } });
