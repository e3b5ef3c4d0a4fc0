/*
 * Puts a small camera preview over the call screen and feeds its pictures to the call. The outer
 * component decides from the call's state whether the feed exists at all, so mounting and
 * unmounting the feed is what starts and ends its work. Frames flow only after the preview has
 * reported that it is ready. On unmounting, the feed also stops the video, if the call still has
 * the camera selected.
 */
import SwitchCamera from 'lucide-react-native/icons/switch-camera';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { CameraPreview } from '@/services/device/media/CameraPreview';
import type { CameraHandle } from '@/services/device/media/CameraPreview.types';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { isCallActive, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { sendCameraFrames } from '@/voice/ui/data/cameraFrames';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';

/** Shows what the assistant sees while the camera is shared. */
export function CameraTile({ call, top }: { call: LiveVoiceController; top: number }) {
  const { colors } = useTheme();
  const { flipCamera } = useCopy(getIosSurfaceLabelsCopy).live;
  // Both parts count: the tile needs an active call as well as the camera mode.
  const isOn = useStore(call, (state) => isCallActive(state) && state.videoMode === 'camera');
  if (!isOn) return null;

  return (
    <View style={[styles.tile, { top, borderColor: colors.border }]}>
      <GeminiLiveCameraFeed call={call} />
      <IconButton
        icon={SwitchCamera}
        label={flipCamera}
        size={28}
        iconSize={15}
        color="#ffffff"
        fill="rgba(0, 0, 0, 0.55)"
        haptic="lightImpact"
        onPress={() => call.flipCamera()}
        style={styles.flip}
      />
    </View>
  );
}

function GeminiLiveCameraFeed({ call }: { call: LiveVoiceController }) {
  const ui = useIosUiCopy(voiceTexts);
  const camera = useRef<CameraHandle>(null);
  const facing = useStore(call, (state) => state.cameraFacing);
  // Starts as false again each time the camera is shared, because the feed is mounted anew.
  const [isReady, setReady] = useState(false);
  // `isReady` triggers this effect, since filling a ref causes no render. Whatever
  // `sendCameraFrames` returns becomes React's cleanup, run when the call changes or the feed
  // unmounts. `sendVideoFrame` is passed without its object, so it mustn't rely on `this`.
  useEffect(() => {
    if (isReady && camera.current) return sendCameraFrames(camera.current, call.sendVideoFrame);
  }, [call, isReady]);
  // When the call's screen closes, this tells the model that its last picture is no longer current.
  useEffect(
    () => () => {
      // The mode is read at cleanup time. If the user has meanwhile changed from the camera to the
      // screen, the mode is no longer `camera`, and stopping the video here would end the new
      // share.
      if (call.snapshot().videoMode === 'camera') call.stopVideo();
    },
    [call],
  );

  return (
    <CameraPreview
      ref={camera}
      facing={facing}
      onReady={() => setReady(true)}
      onError={(message) => {
        // The technical message goes to the log only; the user gets a translated, general text.
        console.warn('[GeminiLive][Camera] Camera error:', message);
        call.stopVideo();
        showAlert(ui('The camera can’t be used. Connect one, or close the program that is using it.'));
      }}
    />
  );
}

const styles = StyleSheet.create({
  tile: {
    position: 'absolute',
    right: 20,
    width: 92,
    height: 124,
    borderRadius: 16,
    borderWidth: 1,
    overflow: 'hidden',
    backgroundColor: '#000000',
  },
  flip: { position: 'absolute', right: 6, bottom: 6 },
});
