/*
 * Lays out the composer: the text field, its buttons and a chip that undoes a rewritten prompt.
 * The draft store, the attachment tray and local state for dictation are combined into `content`,
 * from which `composerControls` decides which buttons appear and what is locked. Text changes go
 * through `handlers`, whether typed or dictated. A message can be sent with the button or with the
 * Enter key, and both obey the same delay from `useSendDelay`. The field's ref is shared with the
 * focus area, the recorder and the send and stop buttons.
 */
import Undo2 from 'lucide-react-native/icons/undo-2';
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { AttachmentTray } from '@/attachments/data/attachmentTray';
import {
  type ComposerActivity,
  composerControls,
  isComposerBusy,
} from '@/chat/composer/data/composerControls';
import { VoiceRecorder, type VoiceRecorderProps } from '@/chat/composer/dictation/components/VoiceRecorder';
import { type ChatDraftStore, useChatDraft, useChatDraftFlags } from '@/chat/composer/stores/chatDraft';
import type { TextHandlers } from '@/chat/composer/stores/textPipeline';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Chip } from '@/ui/controls/Chip';
import { FieldFocusArea } from '@/ui/controls/FieldFocusArea';
import type { TextInputHandle } from '@/ui/controls/TextInput';
import { useLowWindow } from '@/ui/hooks/useLowWindow';
import { Row } from '@/ui/Row';
import {
  CONTROL_SIZE,
  EnhancePromptButton,
  ICON_SIZE,
  type LiveVoice,
  LiveVoiceButton,
  SendButton,
  StopButton,
  ToolsButton,
  useSendDelay,
} from './ComposerButtons';
import { ComposerField } from './ComposerField';
import { DictationOverlay } from './DictationOverlay';

type Props = {
  store: ChatDraftStore;
  /**
   * Its `reading` store is separate from the tray's own list, so both have to be watched.
   */
  tray: AttachmentTray;
  handlers: TextHandlers;
  activity: ComposerActivity;
  /** Whether a recipe's prompt will be sent with the message. */
  hasPendingContent: boolean;
  /** The placeholders that the empty field shows in turn. */
  hintLines: string[];
  hasActiveTools: boolean;
  /**
   * `canUndo` alone decides whether the undo chip is shown above the field.
   */
  enhancement: { isEnhancing: boolean; canUndo: boolean; onEnhance: () => void; onUndo: () => void };
  /** Undefined if live voice isn't available. */
  live?: LiveVoice;
  onToolsPress: () => void;
  onSend: () => void;
  onStop: () => void;
};

/** The text field and its buttons. */
export function ChatInputArea(props: Props) {
  const { store, tray, handlers, activity, hasPendingContent, hintLines, enhancement, live } = props;
  const { hasActiveTools, onToolsPress, onSend, onStop } = props;
  const { colors } = useTheme();
  const { t } = useLocalization();
  const { hasText, isUnrequested } = useChatDraftFlags(store);
  // Files still being read count as attachments too, so the controls and the placeholders react
  // before reading ends.
  const hasAttachments = useStore(tray).length + useStore(tray.reading).length > 0;
  // Set by the recorder below. It affects the overlay, the spinner, the rotating hints and the
  // choice of controls.
  const [isDictating, setDictating] = useState(false);
  const [isFocused, setFocused] = useState(false);
  const field = useRef<TextInputHandle>(null);

  // In a low window, the field shares a row with its buttons. With a text there are more buttons, so the window has to
  // be wider.
  const { width } = useWindowDimensions();
  // In a low window 400 wide, an empty field shares the row with its buttons, and the first typed
  // character moves them below it. From a width of 420 on, they stay in one row with or without
  // text.
  const isInOneRow = useLowWindow() && (width >= MIN_WIDTH_FOR_ONE_ROW || !hasText);

  const { isEnhancing } = enhancement;
  const content = { hasText, hasAttachments, hasPendingContent, isEnhancing, isDictating };
  // The one place where buttons are chosen. The JSX below mostly follows its flags, so that rules
  // about which controls may appear together don't get spread over the markup.
  const controls = composerControls(activity, content);
  const isBusy = isComposerBusy(activity);
  // If the user didn't ask for the text, such as a link's prompt, the send button ignores early presses.
  const [acceptsPresses, restartDelay] = useSendDelay(isUnrequested);

  // Returns false only if sending isn't possible at all. A press that merely comes too early
  // returns nothing, as does one that sends.
  function sendByKey() {
    // Each ignored press begins the delay again.
    restartDelay();
    // Tells the field that the text can't be sent now.
    if (!controls.showsSend || activity.disabled) return false;
    // `acceptsPresses` is the value from this render, so the restart above doesn't turn a press
    // that was already acceptable into an ignored one.
    if (acceptsPresses) onSend();
  }

  return (
    <View style={styles.area}>
      {enhancement.canUndo && (
        <Row>
          <Chip icon={Undo2} label={t('actions.back')} haptic="lightImpact" onPress={enhancement.onUndo} />
        </Row>
      )}
      <Row
        stacked={!isInOneRow}
        align="flex-end"
        style={[
          styles.surface,
          isInOneRow && styles.inOneRow,
          {
            backgroundColor: colors.inputSurface,
            borderColor: isFocused ? withAlpha(colors.ring, 0.6) : colors.border,
          },
        ]}
      >
        <FieldFocusArea field={field} />
        <DictationOverlay isActive={isDictating && !isBusy} radius={RADIUS} />
        <ComposerField
          ref={field}
          store={store}
          tray={tray}
          handlers={handlers}
          hintLines={hintLines}
          rotatesHints={!hasText && !hasAttachments && !isDictating}
          editable={!controls.locksField}
          takesImages={!isBusy}
          onFocusChange={setFocused}
          sendOnEnter={sendByKey}
          isInButtonRow={isInOneRow}
        />
        <Row gap={4} style={styles.controls}>
          <ToolsButton isMarked={hasActiveTools} disabled={controls.locksTools} onPress={onToolsPress} />
          {!isInOneRow && <View style={styles.space} />}
          {/* The microphone button shows its own spinner. */}
          {controls.showsSpinner && !isDictating && (
            <View style={styles.spinner}>
              <ActivityIndicator color={colors.primary} />
            </View>
          )}
          {controls.showsEnhance && (
            <EnhancePromptButton
              isEnhancing={isEnhancing}
              disabled={controls.locksEnhance}
              onPress={enhancement.onEnhance}
            />
          )}
          <DraftRecorder
            field={field}
            store={store}
            onTranscription={handlers.onInputChange}
            // A dictation and a rewrite would overwrite each other's text.
            disabled={isBusy || isEnhancing}
            onRecordingStateChange={setDictating}
          />
          {live && (
            <LiveVoiceButton
              {...live}
              isHighlighted={controls.highlightsLiveVoice}
              disabled={controls.locksTools}
            />
          )}
          {controls.showsSend && (
            <SendButton
              field={field}
              disabled={activity.disabled}
              acceptsPresses={acceptsPresses}
              onTouch={restartDelay}
              onPress={() => {
                // Only the button closes the keyboard. After sending with Enter, this component
                // leaves it open.
                Keyboard.dismiss();
                onSend();
              }}
            />
          )}
          {controls.showsStop && (
            <StopButton field={field} isPreparing={activity.isPreparing} onPress={onStop} />
          )}
        </Row>
      </Row>
    </View>
  );
}

/**
 * Leaves out `currentInputText`, because `DraftRecorder` reads it from the store itself.
 */
type DraftRecorderProps = Omit<VoiceRecorderProps, 'currentInputText'> & { store: ChatDraftStore };

/**
 * A component of its own because it subscribes to the whole text. `ChatInputArea` reads only flags
 * of the draft, so this subscription doesn't make the entire area render again with each typed
 * character.
 */
function DraftRecorder({ store, ...recorder }: DraftRecorderProps) {
  return (
    <VoiceRecorder
      {...recorder}
      currentInputText={useChatDraft(store)}
      buttonSize={CONTROL_SIZE}
      iconSize={ICON_SIZE}
      idleIconColor="mutedForeground"
    />
  );
}

/**
 * Shared by the surface and the dictation overlay, whose corners have to match.
 */
const RADIUS = 26;
/** The window width at which the field fits next to five buttons. */
const MIN_WIDTH_FOR_ONE_ROW = 420;

/**
 * The containers use `box-none`, so that touches between the controls reach what lies behind them,
 * such as the focus area. The spacer and the spinner take no touches at all for the same reason.
 * Without this, a tap on the empty part of the button row would be caught there.
 */
const styles = StyleSheet.create({
  // In a low window the field shrinks, not the buttons.
  area: { flexShrink: 1, gap: 8, paddingHorizontal: 12, paddingVertical: 8, pointerEvents: 'box-none' },
  surface: { flexShrink: 1, borderRadius: RADIUS, borderWidth: StyleSheet.hairlineWidth },
  inOneRow: { flexWrap: 'wrap', justifyContent: 'flex-end' },
  controls: { minHeight: 50, paddingHorizontal: 6, paddingBottom: 6, pointerEvents: 'box-none' },
  space: { flex: 1, pointerEvents: 'none' },
  spinner: { marginHorizontal: 8, pointerEvents: 'none' },
});
