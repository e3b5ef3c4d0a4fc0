import { createStore } from '@/services/createStore';
import type { VideoControls, VideoStatus } from '@/services/device/media/VideoView.types';
import type { ProtectedMediaAccess } from '@/services/links/links';
import { clampMediaAspect } from '../data/mediaFrame';
import { claimPlayback, releasePlayback } from './nowPlaying';
import { createVideoLoading, type VideoTrack } from './videoLoading';

/** Plays one video. If its link expires, playing continues at the same position in a new view. */
export function createVideoPlayback(
  first: VideoTrack,
  requestSourceFor: ProtectedMediaAccess['requestSourceFor'],
) {
  const status = createStore<VideoStatus | null>(null);
  const aspect = createStore(16 / 9);
  const loading = createVideoLoading(first, requestSourceFor, status.snapshot);
  const { screen } = loading;
  let controls: VideoControls | null = null;

  /** A view that has been replaced may still send reports. */
  const isShown = (view: number) => view === screen.snapshot().view;

  const pause = () => {
    void controls?.pause().catch(() => {});
  };

  async function command(send: (controls: VideoControls) => Promise<void>, failure: string) {
    try {
      if (controls) await send(controls);
    } catch (error) {
      console.error(failure, error);
      loading.fail();
    }
  }

  return {
    screen,
    status,
    aspect,
    update: loading.update,
    retry: loading.retry,
    leave: () => void controls?.leave().catch(() => {}),

    open() {
      loading.open();
      return () => {
        loading.close();
        releasePlayback(pause);
      };
    },

    /** A new view starts with its sound on, so this mutes it again. */
    connect(next: VideoControls | null) {
      controls = next;
      if (status.snapshot()?.isMuted) void next?.setMuted(true).catch(() => {});
    },

    reportStatus(view: number, next: VideoStatus) {
      if (!isShown(view)) return;
      // Only a change from paused to playing stops the other players. Otherwise, a video that one of them has just
      // paused would stop it with a late report.
      if (next.isPlaying && !status.snapshot()?.isPlaying) claimPlayback(pause);
      status.set(next);
      loading.noteLoaded();
    },
    reportSize(view: number, width: number, height: number) {
      if (isShown(view)) aspect.set(clampMediaAspect(width, height));
    },
    reportProgress(view: number) {
      if (isShown(view)) loading.noteProgress();
    },
    reportError(view: number, error: Error) {
      if (isShown(view)) loading.noteError(error);
    },

    togglePlaying: () =>
      command(
        (video) => (status.snapshot()?.isPlaying ? video.pause() : video.play()),
        '[media] video play or pause failed',
      ),
    toggleMuted: () =>
      command((video) => video.setMuted(!status.snapshot()?.isMuted), '[media] video mute toggle failed'),
  };
}
