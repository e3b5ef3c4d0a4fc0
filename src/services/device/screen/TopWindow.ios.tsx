import { useEffect, useState } from 'react';
import { Animated, Keyboard, StyleSheet } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';
import type { TopWindowProps } from './TopWindow';

const FADE_MS = 250;

/**
 * iOS shows no second `Modal` while another one is open, so an alert about something in a sheet would never appear.
 * This overlay is above sheets and modal screens.
 */
export function TopWindow({ onRequestClose, children }: TopWindowProps) {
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
