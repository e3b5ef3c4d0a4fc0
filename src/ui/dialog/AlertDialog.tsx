/*
 * Draws one alert request as a card with a title, an optional message and buttons. A button, a
 * press on the backdrop and a close request of the window all go through `end`, which lets one of
 * them through, tells the host, and then runs the caller's callback. The buttons are a component
 * of their own, because they are laid out again as the widths of their labels arrive. While
 * mounted, the dialog adds one to a shared count of modal layers.
 */
import { useEffect, useId, useRef, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native';
import type { AlertButton, AlertRequest } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { TopWindow } from '@/services/device/screen/TopWindow';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '../controls/Button';
import { Text } from '../controls/Text';
import { useEarlyPressGuard } from '../hooks/useEarlyPressGuard';
import { Backdrop } from '../overlay/Backdrop';
import { modalLayerCount, openedWindowCount } from '../overlay/layers';
import { type AlertMeasures, BUTTON_GAP, paddingOfBothSides, stacksButtons } from './alertButtons';

type AlertDialogProps = {
  request: AlertRequest;
  /**
   * Called at most once per mounted dialog, and before the callback of the pressed button. The
   * host removes the request here, since the dialog never hides itself.
   */
  onEnd: () => void;
};

/**
 * Stands in when a request has no buttons or an empty list. Without text, style or callback, the
 * button reads "OK", takes the default look, and only ends the alert.
 */
const OK_BUTTON: AlertButton[] = [{}];

const LOOKS = {
  default: { variant: 'primary' },
  cancel: { variant: 'secondary' },
  destructive: { variant: 'destructive', color: 'primaryForeground' },
} as const;

/** Shows an alert of `showAlert`, above all other modals. */
export function AlertDialog({ request, onEnd }: AlertDialogProps) {
  const { title, message, options } = request;
  const { colors } = useTheme();
  const messageId = useId();
  const buttons = request.buttons?.length ? request.buttons : OK_BUTTON;
  // Unexpected modals wait until the alert has closed.
  useEffect(() => {
    // Adds to the count instead of setting a flag, so that overlapping modals stay balanced when
    // one of them unmounts.
    modalLayerCount.set((count) => count + 1);
    return () => modalLayerCount.set((count) => count - 1);
  }, []);
  // A ref, because it changes at once. With state, a second tap before the next render would still
  // read false and answer twice.
  const isHandled = useRef(false);
  // An unexpected alert ignores presses at first, which were meant for the screen below it. Each one restarts the
  // delay.
  const [acceptsPresses, restartDelay] = useEarlyPressGuard(options?.isUnexpected ? undefined : 0);
  // When another modal opens, the alert is mounted again, above it.
  const windowsBelow = useStore(openedWindowCount);

  // Ignores everything after the first answer, and everything while presses aren't accepted yet.
  // `onEnd` comes first, so an alert shown by the callback is queued after this one has been
  // removed.
  const end = (callback?: () => void) => {
    if (isHandled.current || !acceptsPresses) return;
    isHandled.current = true;
    onEnd();
    callback?.();
  };
  // Only an explicit `false` blocks this, so an alert without options can be dismissed. No button
  // callback runs, only `onDismiss`.
  const dismiss = () => {
    if (options?.cancelable !== false) end(options?.onDismiss);
  };

  // The key remounts the window but not this component. `isHandled`, the press delay and the layer
  // count therefore survive, while the buttons measure their labels again.
  return (
    <TopWindow key={windowsBelow} label={title} describedBy={message && messageId} onRequestClose={dismiss}>
      <View style={StyleSheet.absoluteFill} onStartShouldSetResponderCapture={restartDelay}>
        <View style={styles.window}>
          <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
            <Text size={17} weight="bold">
              {title}
            </Text>
            {message ? (
              <ScrollView style={styles.scroll} bounces={false}>
                <Text id={messageId} size={14} lineHeight={20} color="mutedForeground">
                  {message}
                </Text>
              </ScrollView>
            ) : null}
            <AlertButtons
              buttons={buttons}
              disabled={!acceptsPresses}
              onPress={(button) => end(button.onPress)}
            />
          </View>
        </View>
        {/** Screen readers skip this, or they would find a second "Delete" button that deletes nothing. */}
        <Backdrop pointerOnly label={title} color={withAlpha('#000', 0.5)} onPress={dismiss} />
      </View>
    </TopWindow>
  );
}

type AlertButtonsProps = {
  buttons: AlertButton[];
  disabled: boolean;
  onPress: (button: AlertButton) => void;
};

/** Two buttons are side by side if their labels fit, so the labels are measured. */
function AlertButtons({ buttons, disabled, onPress }: AlertButtonsProps) {
  // Starts without any width. The labels and the row report theirs separately, so each update
  // keeps what the other has stored.
  const [measures, setMeasures] = useState<AlertMeasures>({ labels: [] });
  const isStacked = stacksButtons(buttons, measures);

  // Copies the array before writing, because state mustn't be changed in place. Labels may report
  // in any order: if index 1 comes first with 80, the array has length 2 and a hole at index 0.
  const measureLabel = (index: number) => (event: LayoutChangeEvent) => {
    const { width } = event.nativeEvent.layout;
    setMeasures(({ labels, area }) => ({ area, labels: Object.assign([...labels], { [index]: width }) }));
  };

  return (
    <View
      style={[styles.buttons, !isStacked && styles.row]}
      onLayout={({ nativeEvent }) =>
        setMeasures(({ labels }) => ({ labels, area: nativeEvent.layout.width }))
      }
    >
      {buttons.map((button, index) => {
        // In a row, the cancel button is as wide as its content and may shrink, while other
        // buttons share the space that is left.
        const isCancel = button.style === 'cancel';
        return (
          <Button
            // biome-ignore lint/suspicious/noArrayIndexKey: the buttons of an alert never change
            key={index}
            {...LOOKS[button.style ?? 'default']}
            label={button.text ?? 'OK'}
            disabled={disabled}
            numberOfLines={2}
            onPress={() => onPress(button)}
            style={[
              { paddingHorizontal: paddingOfBothSides(button.style) / 2 },
              !isStacked && (isCancel ? styles.fitsLabel : styles.fillsRow),
            ]}
          />
        );
      })}
      {buttons.length === 2 ? (
        <View aria-hidden style={styles.measures}>
          {buttons.map((button, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: as above
            <Text key={index} numberOfLines={1} weight="semiBold" onLayout={measureLabel(index)}>
              {button.text ?? 'OK'}
            </Text>
          ))}
        </View>
      ) : null}
    </View>
  );
}

/**
 * `window` lies above the backdrop through its `zIndex`, though the backdrop is rendered later,
 * and `box-none` lets presses beside the card reach it. The padding of 24 keeps the card at least
 * 48 points lower than the window.
 */
const styles = StyleSheet.create({
  window: {
    ...StyleSheet.absoluteFill,
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    pointerEvents: 'box-none',
  },
  card: {
    width: '100%',
    maxWidth: 340,
    maxHeight: '100%',
    padding: 20,
    borderRadius: 16,
    borderWidth: 1,
    boxShadow: '0 12px 32px rgba(0, 0, 0, 0.28)',
  },
  // Scrolls a long message, which would push the buttons off the screen.
  scroll: { flexGrow: 0, flexShrink: 1, marginTop: 8 },
  buttons: { marginTop: 20, gap: BUTTON_GAP },
  row: { flexDirection: 'row' },
  fitsLabel: { flexShrink: 1 },
  fillsRow: { flex: 1 },
  // Invisible, and wide enough for any label.
  measures: {
    position: 'absolute',
    width: 4000,
    height: 0,
    alignItems: 'flex-start',
    overflow: 'hidden',
    opacity: 0,
    pointerEvents: 'none',
  },
});
