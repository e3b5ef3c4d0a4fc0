/*
 * Draws the round buttons of the composer: tools, prompt enhancement, live voice, send and stop.
 * All five render through `Control`, which sets a common size and muted look that a button can
 * override with its own props. They keep no state of the message here: the caller decides what is
 * disabled and what a press does. Send and stop also take the text field, to which the keyboard
 * focus passes when they disappear. `useSendDelay` supplies the guard that keeps a text nobody
 * asked for from being sent by a hasty press.
 */
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import AudioLines from 'lucide-react-native/icons/audio-lines';
import Plus from 'lucide-react-native/icons/plus';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Square from 'lucide-react-native/icons/square';
import type { RefObject } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { foregroundCount } from '@/services/device/system/foregroundCount';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton, type IconButtonProps } from '@/ui/controls/IconButton';
import type { TextInputHandle } from '@/ui/controls/TextInput';
import { useEarlyPressGuard } from '@/ui/hooks/useEarlyPressGuard';
import { useFocusHeir } from '@/ui/hooks/useFocusHeir';

/**
 * Also sets the corner radius of the wrapper, 44 / 2 = 22, so the wrapper stays a circle if the
 * size changes.
 */
export const CONTROL_SIZE = 44;
export const ICON_SIZE = 19;

type Press = { disabled: boolean; onPress: () => void };
/** For a button that can disappear: `field` then gets its keyboard focus. */
type FocusFallback = { field: RefObject<TextInputHandle | null> };

/** `dot`: the colour of a dot at the top right. */
function Control({
  dot,
  containerProps,
  ...button
}: IconButtonProps & { dot?: string; containerProps?: ViewProps }) {
  // The order of the props matters. `button` comes after the defaults, so the stop button's
  // "mediumImpact" replaces "lightImpact". The wrapper's style comes after `containerProps`, so a
  // style passed in there would have no effect.
  return (
    <View {...containerProps} style={styles.control}>
      <IconButton
        size={CONTROL_SIZE}
        iconSize={ICON_SIZE}
        color="mutedForeground"
        haptic="lightImpact"
        {...button}
      />
      {dot ? <View testID="composer-dot" style={[styles.dot, { backgroundColor: dot }]} /> : null}
    </View>
  );
}

export function ToolsButton({ isMarked, ...press }: Press & { isMarked: boolean }) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  return (
    <Control
      {...press}
      icon={Plus}
      label={t('quickStart.toolsTab')}
      dot={isMarked ? colors.primary : undefined}
    />
  );
}

export function EnhancePromptButton({ isEnhancing, ...press }: Press & { isEnhancing: boolean }) {
  const { promptEnhance } = useCopy(getChatInputCopy).tools;
  // Enhancing counts before disabled: a button that is both stays in the primary colour, which
  // shows that work is going on.
  const color = isEnhancing ? 'primary' : press.disabled ? 'disabledForeground' : 'mutedForeground';
  return (
    <Control
      {...press}
      usesTypedText
      icon={Sparkles}
      label={promptEnhance}
      busy={isEnhancing}
      color={color}
    />
  );
}

export type LiveVoice = {
  connectionState: 'connected' | 'connecting' | 'disconnected' | 'error';
  onPress: () => void;
};

/**
 * Has colours only for a session that is running or starting. "disconnected" and "error" give
 * undefined, so the button looks the same for both.
 */
const SESSION_COLORS: Record<string, string | undefined> = { connected: '#4ade80', connecting: '#67e8f9' };

export function LiveVoiceButton({
  connectionState,
  isHighlighted,
  ...press
}: LiveVoice & Press & { isHighlighted: boolean }) {
  const { t } = useLocalization();
  const sessionColor = SESSION_COLORS[connectionState];
  // A session's colour counts before the highlight: while connecting, a highlighted button still
  // gets a #67e8f9 icon and dot on a 12% fill of that colour. With neither, `look` is false,
  // spreading it adds nothing, and the defaults of `Control` remain.
  const look = sessionColor
    ? { color: sessionColor, fill: withAlpha(sessionColor, 0.12), dot: sessionColor }
    : isHighlighted && { color: 'primaryForeground', fill: 'primary' };
  return <Control {...press} {...look} icon={AudioLines} label={t('settings.liveVoice')} />;
}

/**
 * How long the send button ignores presses after a link has brought a text. Otherwise, a page that makes its visitor
 * click fast could send it.
 */
const IGNORE_PRESSES_MS = 800;

/**
 * Reads the count even for a text the user asked for, as a hook can't be called conditionally. The
 * count then isn't passed on.
 */
export function useSendDelay(isUnrequested: boolean) {
  const timesOpened = useStore(foregroundCount);
  // When the user returns to the app, the second argument changes, which restarts the delay.
  return useEarlyPressGuard(isUnrequested ? IGNORE_PRESSES_MS : 0, isUnrequested ? `${timesOpened}` : '');
}

type SendButtonProps = Press & FocusFallback & { acceptsPresses: boolean; onTouch: () => boolean };

/**
 * Both `disabled` and a false `acceptsPresses` block the press, but only the first may show.
 * `onTouch` runs in the capture phase, before the button inside sees the touch. If it returns
 * true, the wrapper takes the touch and the button gets no press.
 */
export function SendButton({ field, acceptsPresses, onTouch, disabled, onPress }: SendButtonProps) {
  const { t } = useLocalization();
  return (
    <Control
      containerProps={{ ...useFocusHeir(field), onStartShouldSetResponderCapture: onTouch }}
      disabled={disabled || !acceptsPresses}
      // While it ignores presses, the button looks as usual.
      disabledOpacity={acceptsPresses ? undefined : 1}
      onPress={onPress}
      usesTypedText
      icon={ArrowUp}
      label={t('chat.sendMessage')}
      fill="primary"
      color="primaryForeground"
      haptic="mediumImpact"
    />
  );
}

type StopButtonProps = FocusFallback & { isPreparing: boolean; onPress: () => void };

/**
 * While the message is being prepared, a press is announced as cancelling, afterwards as stopping
 * the answer. The icon is a finished element, not a component, so that the square can be filled
 * with its outline's colour and have its own size.
 */
export function StopButton({ field, isPreparing, onPress }: StopButtonProps) {
  const { destructiveForeground } = useTheme().colors;
  const { t } = useLocalization();
  const { text } = useCopy(getChatScreenCopy);
  return (
    <Control
      containerProps={useFocusHeir(field)}
      icon={<Square size={15} color={destructiveForeground} fill={destructiveForeground} />}
      label={isPreparing ? t('actions.cancel') : text('stream.stopTitle')}
      fill="destructive"
      haptic="mediumImpact"
      onPress={onPress}
    />
  );
}

/**
 * The dot lies over the button but ignores touches, so a press on it still reaches the button.
 * `end` moves it to the left in right-to-left layouts.
 */
const styles = StyleSheet.create({
  // Round: in browsers, a click in a corner reaches the text field behind the button.
  control: { borderRadius: CONTROL_SIZE / 2 },
  dot: { position: 'absolute', top: 7, end: 7, width: 7, height: 7, borderRadius: 4, pointerEvents: 'none' },
});
