import { StyleSheet, View } from 'react-native';
import { AudioPlayer } from '@/media/components/AudioPlayer';
import { MediaGenerationPlaceholder } from '@/media/components/placeholders/MediaGenerationPlaceholder';
import { MusicGenerationPlaceholder } from '@/media/components/placeholders/MusicGenerationPlaceholder';
import { VideoGenerationPlaceholder } from '@/media/components/placeholders/VideoGenerationPlaceholder';
import { VideoPlayer } from '@/media/components/VideoPlayer';
import { YouTubeEmbed } from '@/media/components/YouTubeEmbed';
import { aspectLabelToRatio, normalizeAspectLabel } from '@/media/data/mediaFrame';
import type { MessageMedia, PendingMedia } from '../data/media';
import { GeneratedImagesGrid } from './images/GeneratedImagesGrid';
import { InlineImageGallery } from './images/InlineImageGallery';

/** All that a reply shows and plays, above its text. */
export function MediaBlocks({ media, chatId }: { media: MessageMedia; chatId?: string | null }) {
  const { pendingMedia, generatedImages, inlineImages, youtubeVideos, videos, audios } = media;
  return (
    <>
      {pendingMedia && (
        <View style={styles.block}>
          <Placeholder {...pendingMedia} />
        </View>
      )}
      <GeneratedImagesGrid images={generatedImages} chatId={chatId} />
      <InlineImageGallery images={inlineImages} chatId={chatId} />
      {youtubeVideos.map(({ videoId, url }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a reply may show the same film twice.
        <View key={`${index} ${videoId}`} style={styles.block}>
          <YouTubeEmbed videoId={videoId} url={url} />
        </View>
      ))}
      {videos.map(({ url }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a reply may show the same film twice.
        <View key={`${index} ${url}`} style={styles.block}>
          <VideoPlayer url={url} showControls chatId={chatId} />
        </View>
      ))}
      {audios.map((audio) => (
        <View key={audio.url} style={styles.block}>
          <AudioPlayer {...audio} chatId={chatId} />
        </View>
      ))}
    </>
  );
}

function Placeholder({ kind, aspectLabel, progress }: PendingMedia) {
  if (kind === 'music') return <MusicGenerationPlaceholder />;
  const shape = {
    aspect: aspectLabelToRatio(aspectLabel || (kind === 'video' ? '16:9' : '')),
    aspectLabel: normalizeAspectLabel(aspectLabel || (kind === 'video' ? '16:9' : '')),
  };
  return kind === 'video' ? (
    <VideoGenerationPlaceholder {...shape} progress={progress} />
  ) : (
    <MediaGenerationPlaceholder {...shape} progress={progress} />
  );
}

const styles = StyleSheet.create({ block: { marginVertical: 12 } });
