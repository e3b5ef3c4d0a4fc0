/*
 * Shows the call's secondary options in a sheet: speaker, typing, transcript, captions, sharing,
 * sources and settings. The rows work in three ways: toggles act on the call at once through the
 * call actions, rows for another sheet report its kind through `onOpen`, and typing first closes
 * this sheet and then runs `onCompose`. The call's state decides which rows are enabled, with two
 * separate conditions: camera, screen and typing need an active call, while the voice settings are
 * locked once it is connected.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import BookOpen from 'lucide-react-native/icons/book-open';
import Keyboard from 'lucide-react-native/icons/keyboard';
import ScreenShare from 'lucide-react-native/icons/screen-share';
import ScrollText from 'lucide-react-native/icons/scroll-text';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Video from 'lucide-react-native/icons/video';
import Volume2 from 'lucide-react-native/icons/volume-2';
import VolumeX from 'lucide-react-native/icons/volume-x';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { screenBroadcast } from '@/services/device/screen/screenBroadcast';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { ListRow, type ListRowProps } from '@/ui/controls/ListRow';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { Tag } from '@/ui/Tag';
import { normalizeLiveTurns } from '@/voice/engine/liveTurns';
import { isCallActive, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { toggleCamera, toggleScreenShare, toggleSpeaker } from '@/voice/ui/data/callActions';
import { CAPTIONS_MODES, useCaptionsMode } from '@/voice/ui/stores/captionsMode';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';
import { Eyebrow } from '../Eyebrow';
import type { SheetKind } from '../overlay/overlayProps';
import { CallSheet, type SheetState } from './CallSheet';

/**
 * For each mode, `label` is the short text on the segment, `spoken` the full accessibility label,
 * and `hint` the line above the control while that mode is chosen.
 */
const CAPTIONS = {
  off: { label: 'Off', spoken: 'Captions off', hint: 'Spoken words stay spoken' },
  minimal: { label: 'Minimal', spoken: 'Captions: minimal', hint: 'One line under the orb' },
  full: { label: 'Full', spoken: 'Captions: full', hint: 'Full transcript in the thread' },
} as const;

/**
 * `name` describes the voice and persona row, but gives way to a note about the lock while the
 * call is connected.
 */
type Props = {
  call: LiveVoiceController;
  name: string;
  sourceCount: number;
  /**
   * Offers the way to the chat even before the call has a `sessionChatId` of its own. Either of
   * the two is enough for the button to appear.
   */
  hasOpenChat: boolean;
  /**
   * Called without closing this sheet first, so the parent has to handle the change from one sheet
   * to the other.
   */
  onOpen: (kind: SheetKind) => void;
  onCompose: () => void;
};

/**
 * Only the frame is built here. The content is a separate component because `useSheetActions` must
 * be called inside the sheet.
 */
export function MoreSheet({ visible, onClose, ...content }: SheetState & Props) {
  const { moreOptions } = useCopy(getIosSurfaceLabelsCopy).common;
  return (
    <CallSheet visible={visible} onClose={onClose} title={moreOptions}>
      <MoreSheetContent {...content} />
    </CallSheet>
  );
}

function MoreSheetContent({ call, name, sourceCount, hasOpenChat, onOpen, onCompose }: Props) {
  const ui = useIosUiCopy(voiceTexts);
  const { live } = useCopy(getIosSurfaceLabelsCopy);
  const { formatNumber } = useLocalization();
  // `select` closes the sheet, and then runs the given action.
  const { close, select } = useSheetActions();
  // Without a selector, the content follows every change of the call's state, so the number of
  // turns keeps rising while the sheet is open. `isMuted` is the speaker; the microphone has its
  // own flag, `isMicMuted`.
  const { connectionState, isMuted, videoMode, turns, sessionChatId } = useStore(call);
  // Counts the normalized turns, not the raw entries, so the number can differ from
  // `turns.length`. At 0, the row reads "Empty" and is disabled.
  const turnCount = normalizeLiveTurns(turns).length;
  const isLocked = connectionState === 'connected';
  // This is `false` during an active call, and spreading `false` adds no props. Otherwise the
  // spread disables the row and puts the reason below its label.
  const disabledWithoutCall = !isCallActive({ connectionState }) && {
    disabled: true,
    description: ui('Available once connected'),
  };

  return (
    <>
      <Eyebrow style={[styles.section, styles.first]}>{ui('Session')}</Eyebrow>
      <Option
        icon={isMuted ? VolumeX : Volume2}
        label={live.speaker}
        accessibilityLabel={ui(isMuted ? 'Speaker off' : 'Speaker on')}
        toggle={{ value: !isMuted, onValueChange: () => toggleSpeaker(call) }}
      />
      <Option
        {...disabledWithoutCall}
        chevron
        icon={Keyboard}
        label={live.typeMessage}
        onPress={() => select(onCompose)}
      />
      <Option
        chevron
        icon={ScrollText}
        label={live.transcript}
        value={turnCount > 0 ? ui('{{p0}} turns', { p0: turnCount }) : ui('Empty')}
        accessibilityLabel={ui('Transcript, {{p0}} turns', { p0: turnCount })}
        disabled={turnCount === 0}
        onPress={() => onOpen('transcript')}
      />

      <Eyebrow style={styles.section}>{live.captions}</Eyebrow>
      <CaptionsChoice label={live.captions} />

      <Eyebrow style={styles.section}>{ui('Share')}</Eyebrow>
      <Option
        {...disabledWithoutCall}
        icon={Video}
        label={live.camera}
        toggle={{ value: videoMode === 'camera', onValueChange: () => toggleCamera(call) }}
      />
      {screenBroadcast.isScreenBroadcastSupported && (
        <Option
          {...disabledWithoutCall}
          icon={ScreenShare}
          label={live.shareScreen}
          toggle={{ value: videoMode === 'screen', onValueChange: () => toggleScreenShare(call) }}
        />
      )}

      <Eyebrow style={styles.section}>{ui('Context')}</Eyebrow>
      <Option
        chevron
        icon={BookOpen}
        label={live.knowledgeAndContext}
        value={sourceCount > 0 ? formatNumber(sourceCount) : ui('None')}
        accessibilityLabel={ui('Knowledge and context, {{p0}} selected', { p0: sourceCount })}
        onPress={() => onOpen('context')}
      />
      <Option
        icon={Sparkles}
        label={live.voiceAndPersona}
        description={isLocked ? ui('Locked while connected') : name}
        accessibilityLabel={live.voicePersonaSettings}
        chevron={!isLocked}
        trailing={
          isLocked && (
            <View>
              <Tag label={ui('Locked')} />
            </View>
          )
        }
        disabled={isLocked}
        onPress={() => onOpen('settings')}
      />

      {(hasOpenChat || sessionChatId !== null) && (
        <Button
          variant="outline"
          label={live.goToChat}
          trailingIcon={ArrowRight}
          haptic="lightImpact"
          onPress={() => {
            // The closing is requested first, and `goToChat` follows in the same press.
            close();
            call.goToChat();
          }}
          style={styles.toChat}
        />
      )}
    </>
  );
}

/**
 * The defaults stand before `{...row}`, so a row can replace them. The camera row is announced by
 * its `label`, for example, while the speaker row passes its own text with the current state. A
 * `style` in the row would replace `styles.option` entirely, not add to it.
 */
const Option = (row: ListRowProps) => (
  <>
    <ListRow accessibilityLabel={row.label} disabledOpacity={0.45} style={styles.option} {...row} />
    <Divider inset={12} />
  </>
);

function CaptionsChoice({ label }: { label: string }) {
  const ui = useIosUiCopy(voiceTexts);
  const { colors } = useTheme();
  // The mode comes from its own store, not from the call, so it can be chosen without an active
  // call. The hint and the selected segment both follow `mode`, and so change together.
  const { mode, setMode } = useCaptionsMode();
  return (
    <View style={styles.captions}>
      <Text size={12} color="mutedForeground" align="start">
        {ui(CAPTIONS[mode].hint)}
      </Text>
      <SegmentedControl
        label={label}
        value={mode}
        onChange={setMode}
        style={{ backgroundColor: withAlpha(colors.foreground, 0.07) }}
        segmentProps={(isSelected) =>
          isSelected ? { fill: 'card', style: { borderWidth: 1, borderColor: colors.border } } : {}
        }
        options={CAPTIONS_MODES.map((value) => ({
          value,
          label: ui(CAPTIONS[value].label),
          accessibilityLabel: ui(CAPTIONS[value].spoken),
        }))}
      />
    </View>
  );
}

/**
 * `first` only resets the top padding that `section` sets, so it must come after `section` in the
 * style array.
 */
const styles = StyleSheet.create({
  section: { paddingTop: 14, paddingBottom: 2, paddingHorizontal: 12 },
  first: { paddingTop: 0 },
  option: { minHeight: 46, paddingVertical: 5 },
  captions: { gap: 8, paddingHorizontal: 12 },
  toChat: { marginTop: 16, marginHorizontal: 12 },
});
