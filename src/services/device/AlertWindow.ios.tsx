import { useEffect, useState } from 'react';
import { Animated, Keyboard, StyleSheet } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';
import type { AlertWindowProps } from './AlertWindow';

const FADE_MS = 250;

/**
 * iOS shows no second `Modal` next to an open one, so that an alert about something in a sheet would
 * never appear. This overlay stands in the system's window itself, above sheets and modal screens.
 */
export function AlertWindow({ onRequestClose, children }: AlertWindowProps) {
  const [opacity] = useState(() => new Animated.Value(0));

  useEffect(() => {
    Keyboard.dismiss();
    Animated.timing(opacity, { toValue: 1, duration: FADE_MS, useNativeDriver: true }).start();
  }, [opacity]);

  return (
    <FullWindowOverlay>
      <Animated.View style={[StyleSheet.absoluteFill, { opacity }]} onAccessibilityEscape={onRequestClose}>
        {children}
      </Animated.View>
    </FullWindowOverlay>
  );
}
