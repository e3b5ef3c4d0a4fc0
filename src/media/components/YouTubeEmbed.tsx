/*
 * Shows a video's thumbnail and opens YouTube's player page in its place when the user presses it.
 * One `state` selects the view: the thumbnail, the page with or without a spinner, or a failure
 * row that opens the video outside the app. While the page is open, it holds the app's claim on
 * playback, so other sound stops for it and it pauses for other sound. All pauses go through the
 * one `page` ref and leave `state` alone, so a paused page stays open.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import ExternalLink from 'lucide-react-native/icons/external-link';
import Play from 'lucide-react-native/icons/play';
import { use, useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { useCopy } from '@/i18n/useCopy';
import { youTubePlayer, youTubeThumbnail } from '@/media/data/youTube';
import { getMediaSystemCopy } from '@/media/mediaSystem.copy';
import { claimPlayback, releasePlayback } from '@/media/stores/nowPlaying';
import { registerPlayer } from '@/services/device/media/playing';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { canShowForeignPages, ForeignPage } from '@/services/device/pages/ForeignPage';
import { openWithSystem } from '@/services/device/pages/webPage';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useKeepRowRendered } from '@/ui/list/keepRowRendered';
import { IsScreenOnTop } from '@/ui/overlay/layers';

/**
 * Taken off the window's width to get the card's width. A window of 390 gives a card 354 wide and,
 * at 16 / 9, about 199 high.
 */
const MARGINS = 36;

/**
 * `videoId` selects the thumbnail and the inline player, while `url` is used only to open the
 * video outside the app. Both must belong to the same video.
 */
type Props = {
  videoId: string;
  url: string;
};

/** Plays the video once the user presses it. */
export function YouTubeEmbed({ videoId, url }: Props) {
  // A press leads from 'idle' to 'loading', and the page's load event to 'playing'. An ended page
  // goes back to 'idle', so the user must press again. An error leads to 'failed', which lasts
  // until the component is mounted anew.
  const [state, setState] = useState<'idle' | 'loading' | 'playing' | 'failed'>('idle');
  // Keeps a list from removing the row while YouTube's page is open, as only that page knows whether the video is
  // playing.
  const isOpen = state === 'loading' || state === 'playing';
  useKeepRowRendered(isOpen);
  // Pauses the video when the microphone opens, and when the user leaves the screen.
  const page = useRef<{ pause: () => void }>(null);
  // Registered once for the component's whole life, even while only the thumbnail is shown. The
  // ref is then null and the call does nothing.
  useEffect(() => registerPlayer(() => page.current?.pause()), []);
  useEffect(() => {
    // `isOpen` stays true from 'loading' to 'playing', so the effect claims the playback once per
    // opening, and other sound already stops while the page loads.
    if (!isOpen) return;
    // Claim and release get the very same function, so that the release can be matched to this
    // player's own claim.
    const pause = () => page.current?.pause();
    claimPlayback(pause);
    return () => releasePlayback(pause);
  }, [isOpen]);
  const isOnTop = use(IsScreenOnTop);
  // Coming back to the screen doesn't resume the video, as only leaving it has an effect here.
  useEffect(() => {
    if (!isOnTop) page.current?.pause();
  }, [isOnTop]);
  const { width: windowWidth } = useWindowDimensions();
  const { colors } = useTheme();
  const card = [styles.card, { width: windowWidth - MARGINS, borderColor: colors.border }];

  // The early returns come after all the hooks, because the hooks must run in the same order in
  // every state.
  if (state === 'failed') return <Failure url={url} />;
  if (state === 'idle') {
    const play = () => {
      haptics.lightImpact();
      // Where pages can't be shown inline, the thumbnail stays while the link opens elsewhere, and
      // only a failure to open it changes the state.
      if (canShowForeignPages) setState('loading');
      else openInSystem(url, () => setState('failed'));
    };
    return <Thumbnail videoId={videoId} onPress={play} style={card} />;
  }
  // The details go to the log. The user sees the general text of `Failure` instead.
  const fail = (error: Error) => {
    console.warn('[media] YouTube WebView failed', error);
    setState('failed');
  };
  // The spinner lies over the page and doesn't replace it, since the page must be mounted to load.
  // `onLoad` checks the current state, so a load event that comes after an end or an error can't
  // turn the state back to 'playing'.
  return (
    <View style={card}>
      <ForeignPage
        ref={page}
        url={youTubePlayer(videoId)}
        title="YouTube"
        onLoad={() => setState((current) => (current === 'loading' ? 'playing' : current))}
        onError={fail}
        // iPhones end the page while the app is in the background.
        onEnded={() => setState('idle')}
        style={styles.player}
      />
      {state === 'loading' && (
        <View style={[StyleSheet.absoluteFill, styles.centred, styles.player]}>
          <ActivityIndicator color="#fff" />
        </View>
      )}
    </View>
  );
}

/**
 * Handles the rejection itself, so callers can ignore the promise. `onFailure` is optional because
 * the failure row has no further view to fall back on: it just stays and can be pressed again.
 */
function openInSystem(url: string, onFailure?: () => void) {
  openWithSystem(url).catch((error) => {
    console.warn('[media] could not open YouTube URL', error);
    onFailure?.();
  });
}

type ThumbnailProps = { videoId: string; onPress: () => void; style: object };

/**
 * The layers are drawn in the order of the tree: the picture, a veil that darkens it behind the
 * play button, then the badge. The whole card is one button, so a press anywhere on it starts the
 * video.
 */
function Thumbnail({ videoId, onPress, style }: ThumbnailProps) {
  const copy = useCopy(getMediaSystemCopy);
  return (
    <Pressable accessibilityLabel={copy.video.play} onPress={onPress} feedback={styles.pressed} style={style}>
      <RemoteImage
        source={{ uri: youTubeThumbnail(videoId) }}
        alt="YouTube"
        fit="cover"
        fadeMs={200}
        style={StyleSheet.absoluteFill}
      />
      <View style={[StyleSheet.absoluteFill, styles.centred, styles.veil]}>
        <View style={[styles.button, styles.centred]}>
          <Play size={32} color="#fff" fill="#fff" />
        </View>
      </View>
      <View style={styles.badge}>
        <Text size={12} weight="semiBold" color="#fff" scaled={false}>
          YouTube
        </Text>
      </View>
    </Pressable>
  );
}

/**
 * Unlike the thumbnail, a press here always leads outside the app and never tries the inline page
 * again.
 */
function Failure({ url }: { url: string }) {
  const { description } = useCopy(getSafeErrorCopy);
  const { colors } = useTheme();
  const open = () => {
    haptics.lightImpact();
    openInSystem(url);
  };
  return (
    <Pressable
      accessibilityLabel={description}
      onPress={open}
      style={[styles.failure, { backgroundColor: colors.muted, borderColor: colors.border }]}
    >
      <CircleAlert size={16} color={colors.mutedForeground} />
      <Text numberOfLines={1} color="mutedForeground" scaled={false} style={styles.failureText}>
        {description}
      </Text>
      <ExternalLink size={12} color={colors.mutedForeground} />
    </Pressable>
  );
}

/**
 * The card's ratio alone sets the height for both thumbnail and page, as their contents only fill
 * the card. Its `overflow` clips them to the rounded corners. The play button's radius is half its
 * side of 64, which makes it a circle.
 */
const styles = StyleSheet.create({
  card: { maxWidth: '100%', aspectRatio: 16 / 9, borderWidth: 1, borderRadius: 12, overflow: 'hidden' },
  pressed: { opacity: 0.9 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  player: { flex: 1, backgroundColor: '#000' },
  veil: { backgroundColor: 'rgba(0, 0, 0, 0.25)' },
  button: { width: 64, height: 64, borderRadius: 32, backgroundColor: 'rgba(255, 0, 0, 0.85)' },
  badge: {
    position: 'absolute',
    left: 10,
    bottom: 10,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 6,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  failure: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderWidth: 1,
    borderRadius: 12,
    paddingHorizontal: 14,
    paddingVertical: 12,
  },
  failureText: { flex: 1, fontSize: 13 },
});
