/*
 * Lets the user set up the next call: its voice, persona, instructions and files. The voice and
 * instructions are read from the call's settings; a new voice is written there directly, while new
 * instructions go to the parent through `onChangeInstructions`, and files live in a separate tray
 * store. `isLocked`, derived once from the connection state, is handed down to the sections. The
 * sheet also keeps the ref of its scroll view, through which `Instructions` brings its field into
 * view when the keyboard opens.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useEffect, useEffectEvent, useRef } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { AttachmentPicker } from '@/attachments/components/AttachmentPicker';
import { AttachmentPreviewBar } from '@/attachments/components/AttachmentPreviewBar';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { Row } from '@/ui/Row';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { getVoicePersonaCopy } from '@/voice/personas/voicePersona.copy';
import type { CallAttachments } from '@/voice/ui/stores/callAttachments';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';
import { Eyebrow } from '../Eyebrow';
import { GeminiVoiceOptions } from '../voices/GeminiVoiceOptions';
import { CallSheet, type SheetState } from './CallSheet';

/**
 * Leaves room for the label above the field: a field at y = 600 is scrolled to 552, and one at y =
 * 30 to 0, since the offset is kept from going negative.
 */
const MARGIN_ABOVE_FIELD = 48;
/**
 * Puts the chosen voice near the middle of a list that is at most 200 high: a voice at y = 300
 * scrolls the list to 225 and so appears 75 below its top edge.
 */
const MARGIN_ABOVE_VOICE = 75;

/**
 * Without a `personaName`, the persona row shows a muted prompt to choose one, and its
 * accessibility label uses the same prompt.
 */
type Props = SheetState & {
  call: LiveVoiceController;
  attachments: CallAttachments;
  personaName?: string;
  onChoosePersona: () => void;
  onChangeInstructions: (systemInstruction: string) => void;
};

/** The voice, persona, instructions and files for the next call. */
export function CallSettingsSheet(props: Props) {
  const { call, attachments, personaName, onChoosePersona, onChangeInstructions, ...sheet } = props;
  const { colors } = useTheme();
  const ui = useIosUiCopy(voiceTexts);
  const { text } = useCopy(getVoicePersonaCopy);
  const { voiceAndPersona } = useCopy(getIosSurfaceLabelsCopy).live;
  // Only `connected` locks the settings. While the call is still connecting, they can be changed.
  const isLocked = useStore(call, ({ connectionState }) => connectionState === 'connected');
  const scroll = useRef<ScrollView>(null);

  return (
    <CallSheet
      {...sheet}
      scrollRef={scroll}
      title={voiceAndPersona}
      description={ui(isLocked ? 'Locked for this session.' : 'Settings lock once the session starts.')}
      contentStyle={styles.form}
      footer={<DoneButton />}
    >
      <Eyebrow>{text('voiceLabel')}</Eyebrow>
      <Voices call={call} isLocked={isLocked} />

      <Eyebrow style={styles.label}>{text('title')}</Eyebrow>
      <ListRow
        chevron
        icon={<Sparkles size={18} color={colors.primary} />}
        label={personaName ?? text('choosePersona')}
        accessibilityLabel={`${text('title')}: ${personaName ?? text('choosePersona')}`}
        labelProps={{ color: personaName ? 'foreground' : 'mutedForeground', numberOfLines: 1 }}
        disabled={isLocked}
        haptic="selection"
        onPress={onChoosePersona}
        style={[styles.frame, { borderColor: colors.border }]}
      />

      <Eyebrow style={styles.label}>{text('instructionsLabel')}</Eyebrow>
      <Instructions
        {...{ call, isLocked, onChangeInstructions }}
        scrollTo={(y) => scroll.current?.scrollTo({ y })}
      />
      <Files attachments={attachments} isLocked={isLocked} />
    </CallSheet>
  );
}

type FieldProps = { call: LiveVoiceController; isLocked: boolean };

/** Opens at the chosen voice, which might otherwise be out of sight. */
function Voices({ call, isLocked }: FieldProps) {
  const { colors } = useTheme();
  const voice = useStore(call, ({ settings }) => settings.voice);
  // The list can scroll to the chosen voice only once that voice has a position, so the scrolling
  // waits for `onChosenLayout`. It isn't animated, so that the list seems to open in the right
  // place.
  const list = useRef<ScrollView>(null);
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      ref={list}
      nestedScrollEnabled
      style={[styles.frame, styles.voices, { borderColor: colors.border }]}
    >
      <GeminiVoiceOptions
        value={voice}
        disabled={isLocked}
        onChosenLayout={(top) =>
          list.current?.scrollTo({ y: Math.max(0, top - MARGIN_ABOVE_VOICE), animated: false })
        }
        onSelect={(chosen) => {
          haptics.selection();
          // The settings must change before `restart`, or the restarted call could begin with the
          // previous voice.
          call.updateSettings({ voice: chosen });
          call.restart();
        }}
      />
    </ScrollView>
  );
}

type InstructionsProps = FieldProps & Pick<Props, 'onChangeInstructions'> & { scrollTo: (y: number) => void };

/** Scrolls the field into view above the keyboard. */
function Instructions({ call, isLocked, onChangeInstructions, scrollTo }: InstructionsProps) {
  const { text } = useCopy(getVoicePersonaCopy);
  const instruction = useStore(call, ({ settings }) => settings.systemInstruction);
  // `onLayout` measures from the parent view. The value serves as a scroll offset only as long as
  // this view sits directly in the sheet's scrolling content, so wrapping it in another view would
  // break the scrolling.
  const top = useRef(0);
  // A ref, because only the handlers read it and a change needn't render anything.
  const hasFocus = useRef(false);

  // Three events lead here: a layout change, the keyboard appearing, and focus while the keyboard
  // is already up. Without focus it does nothing, so a keyboard opened for another field doesn't
  // move the sheet to this one.
  const reveal = () => hasFocus.current && scrollTo(Math.max(0, top.current - MARGIN_ABOVE_FIELD));
  // The effect subscribes once, but `scrollTo` is a new function on each render of the sheet. The
  // effect event lets that one listener call the latest `reveal`.
  const onKeyboard = useEffectEvent(reveal);
  useEffect(() => {
    const listener = Keyboard.addListener('keyboardDidShow', () => onKeyboard());
    return () => listener.remove();
  }, []);

  return (
    <View
      onLayout={({ nativeEvent }) => {
        top.current = nativeEvent.layout.y;
        // The field grows with its text, so its layout can change while the user types.
        reveal();
      }}
    >
      <TextField
        multiline
        growsWithText
        value={instruction}
        editable={!isLocked}
        accessibilityLabel={text('instructionsLabel')}
        placeholder={text('instructionsPlaceholder')}
        onChangeText={onChangeInstructions}
        onFocus={() => {
          hasFocus.current = true;
          // On a first focus the keyboard isn't up yet, and `keyboardDidShow` does the scrolling
          // later. If it is already up, that event may not come, so the field is revealed right
          // away.
          if (Keyboard.isVisible()) reveal();
        }}
        onBlur={() => {
          hasFocus.current = false;
        }}
        size={14}
        style={styles.instructions}
      />
    </View>
  );
}

/**
 * The picker adds to the same tray that the count and the preview bar read from, so the three
 * agree without any state here.
 */
function Files({ attachments, isLocked }: { attachments: CallAttachments; isLocked: boolean }) {
  const { t } = useLocalization();
  const files = useStore(attachments.tray);
  return (
    <>
      <Eyebrow style={styles.label}>{t('composerTools.attachFiles')}</Eyebrow>
      <Row gap={8}>
        <AttachmentPicker tray={attachments.tray} disabled={isLocked} iconSize={18} />
        <Text size={14} color={files.length > 0 ? 'foreground' : 'mutedForeground'}>
          {files.length > 0
            ? t('composerTools.attachCount', { count: files.length })
            : t('composerTools.attachFiles')}
        </Text>
      </Row>
      <AttachmentPreviewBar attachments={files} onRemove={attachments.remove} />
    </>
  );
}

/**
 * A component of its own, because `useSheetActions` has to be called inside the sheet that it
 * closes, and `CallSettingsSheet` itself stands outside it.
 */
function DoneButton() {
  const { done } = useCopy(getIosSurfaceLabelsCopy).common;
  return <Button label={done} onPress={useSheetActions().close} />;
}

/**
 * `flexGrow: 0` on `voices` keeps the scroll view from filling free space, as it would by default.
 * A short list then stays short, and one over 200 scrolls.
 */
const styles = StyleSheet.create({
  form: { gap: 8, paddingTop: 8, paddingHorizontal: 20 },
  label: { marginTop: 10 },
  frame: { borderWidth: 1, borderRadius: 14 },
  voices: { maxHeight: 200, flexGrow: 0, paddingHorizontal: 4 },
  instructions: { minHeight: 56, maxHeight: 170 },
});
