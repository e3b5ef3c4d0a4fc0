/*
 * Lays out the full-screen call and owns the state that its parts share: the open sheet, holding
 * to talk and the call's attachments. The parts read the call's own state from its store and
 * report touches through callbacks, which end in the handlers of `callActions`. Effects pass the
 * overlay's state back to the call, and their cleanups take it back when the overlay unmounts.
 * Starting, retrying and closing each have one function here, so the same action behaves alike
 * wherever it is offered.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useEffect, useState } from 'react';
import { Animated, Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useKeepAwake } from '@/services/device/screen/keepAwake';
import { haptics } from '@/services/device/system/haptics';
import { useEnterpriseFeatureAllowed } from '@/services/user/userInit';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { useWaitForOtherModals } from '@/ui/overlay/AppWindow';
import { OverlayWindow } from '@/ui/overlay/OverlayWindow';
import { isCallActive } from '@/voice/engine/liveVoice';
import {
  beginHoldToTalk,
  handleClose,
  handleStartOrStop,
  handleTapToInterrupt,
} from '@/voice/ui/data/callActions';
import { createCallAttachments } from '@/voice/ui/stores/callAttachments';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';
import { OverlaySheets } from '../sheets/OverlaySheets';
import { useTap } from '../useTap';
import { CameraTile } from './CameraTile';
import { LowerThird } from './LowerThird';
import { OrbStage } from './OrbStage';
import { OverlayChips } from './OverlayChips';
import { OverlayComposer } from './OverlayComposer';
import { OverlayDock } from './OverlayDock';
import { countSources, type OverlayProps, type SheetKind } from './overlayProps';
import { useCallPersona } from './useCallPersona';
import { useLiveOverlayDismiss } from './useLiveOverlayDismiss';

/**
 * Shows a call on the full screen. The call continues when the user goes to the chat, for example by the button at the
 * top. The back button ends it, after a question.
 */
export function GeminiLiveOverlay(props: OverlayProps) {
  const { visible, call, sources, voiceWorkLabel, hasOpenChat, onClose } = props;
  const { colors } = useTheme();
  const ui = useIosUiCopy(voiceTexts);
  const { liveVoice } = useCopy(getIosChatChromeCopy);
  const { goToChat } = useCopy(getIosSurfaceLabelsCopy).live;
  const insets = useSafeAreaInsets();
  // `modalVisible` lasts until the exit animation has ended.
  const { modalVisible, contentStyle } = useLiveOverlayDismiss(visible);
  const isAllowed = useEnterpriseFeatureAllowed('voice_mode');
  // Three conditions must hold: the overlay is open or still animating out, the feature is
  // allowed, and the hook that waits for other modals agrees.
  const isShown = useWaitForOtherModals(modalVisible && isAllowed);

  // One value for all sheets, so opening a second sheet replaces the first; null means that none
  // is open.
  const [sheet, setSheet] = useState<SheetKind | null>(null);
  // This store belongs to the call, not to the overlay: a sheet can switch it on through
  // `onCompose`, and the stage reads it to give up its minimum height.
  const isComposing = useStore(call.isComposing);
  // The dock only sets this flag. The effect below does the work, and the stage uses the flag to
  // show the microphone as on.
  const [isHoldingToTalk, setHoldingToTalk] = useState(false);
  // The initializer function runs on the first render only, so the same attachments object serves
  // for as long as the overlay is mounted.
  const [attachments] = useState(() => createCallAttachments(call));
  const persona = useCallPersona(call, props.callPersona, visible);
  const isLive = useStore(call, isCallActive);
  // Not after the call: the phone would lie there unlocked until somebody closes the overlay.
  useKeepAwake(isAllowed && isLive, 'voice');
  const voice = useStore(call, ({ settings }) => settings.voice);
  // `||` rather than `??`, as a name of mere spaces is trimmed to an empty string and has to fall
  // through. With a persona named "  ", the voice setting is used, and if that is blank too, the
  // translated word "Voice". Without a persona, the optional chain skips `trim` as well.
  const name = persona.inUse?.name.trim() || voice.trim() || ui('Voice');

  useEffect(() => attachments.syncSettings(), [attachments]);
  // Runs as an effect, so that holding to talk also ends if the overlay closes meanwhile.
  useEffect(
    () => (isHoldingToTalk && isShown ? beginHoldToTalk(call) : undefined),
    [call, isHoldingToTalk, isShown],
  );
  // Changing from one sheet to another leaves this true, so the effect below doesn't run again and
  // the call sees no gap.
  const isHeldOrCovered = isHoldingToTalk || sheet !== null;
  // The cleanup resets the flag, or a call that goes on after the overlay has unmounted would
  // still count as covered.
  useEffect(() => {
    call.isHeldOrCovered.set(isHeldOrCovered);
    return () => call.isHeldOrCovered.set(false);
  }, [call, isHeldOrCovered]);

  function openSheet(kind: SheetKind) {
    // The keyboard would otherwise stay up from the composer when a sheet opens.
    Keyboard.dismiss();
    haptics.lightImpact();
    setSheet(kind);
  }
  // Asks about uploads at the moment of the press, so a render made before an upload began can't
  // give an outdated answer.
  const startOrStop = () => handleStartOrStop(call, attachments.isUploading());
  const tap = useTap(() => handleTapToInterrupt(call));
  // Serves the back button, the dock and the error panel. The button at the top takes another
  // path: in an active call it goes to the chat, and otherwise it just calls `onClose`.
  const close = () => handleClose(call, () => setSheet(null), onClose);
  // The bottom keeps at least 20: an inset of 34 gives 34, an inset of 0 gives 20.
  const margins = {
    paddingTop: insets.top + 8,
    paddingBottom: Math.max(insets.bottom, 20),
    paddingLeft: insets.left,
    paddingRight: insets.right,
  };

  // The outermost view handles taps to interrupt, and buttons inside it are asked for a touch
  // first, so they keep working while the model speaks. Its check reads a snapshot on each touch
  // and needs no render. The camera tile lies outside the keyboard-aware view, so that view's
  // adjustments don't move it.
  return (
    <OverlayWindow visible={isShown} label={liveVoice} onRequestClose={close}>
      <OverlaySheets
        {...{ call, name, sources, persona, attachments, hasOpenChat }}
        open={sheet}
        onOpen={openSheet}
        onClose={() => setSheet(null)}
        onCompose={() => call.isComposing.set(true)}
      >
        <Animated.View style={[styles.fill, { backgroundColor: colors.background }, contentStyle]}>
          <View
            {...tap}
            style={[styles.fill, margins]}
            // While the model is speaking, a tap anywhere interrupts it.
            onStartShouldSetResponder={() => call.snapshot().isModelSpeaking}
          >
            <KeyboardAwareView bottomInsetApplied>
              <IconButton
                icon={ChevronDown}
                iconSize={24}
                label={goToChat}
                hitSlop={12}
                haptic="lightImpact"
                onPress={() => (isLive ? call.goToChat() : onClose())}
                style={styles.leave}
              />
              <View style={styles.column}>
                <OrbStage
                  {...{ call, visible, name, isHoldingToTalk, isComposing }}
                  onStart={startOrStop}
                  onOptions={() => openSheet('more')}
                />
                <LowerThird {...{ call, name, voiceWorkLabel }} onRetry={startOrStop} onLeave={close} />
                <OverlayChips
                  call={call}
                  sourceCount={countSources(sources)}
                  onSources={() => openSheet('context')}
                />
                <OverlayComposer call={call} />
                <OverlayDock
                  {...{ call, isHoldingToTalk }}
                  onHold={setHoldingToTalk}
                  onMore={() => openSheet('more')}
                  onStart={startOrStop}
                  onClose={close}
                />
              </View>
            </KeyboardAwareView>
            <CameraTile call={call} top={insets.top + 52} />
          </View>
        </Animated.View>
      </OverlaySheets>
    </OverlayWindow>
  );
}

/**
 * On a wide screen the column stops at 560 and is centred; on a narrower one it takes the full
 * width.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  leave: { marginHorizontal: 12 },
  column: { flex: 1, width: '100%', maxWidth: 560, alignSelf: 'center' },
});
