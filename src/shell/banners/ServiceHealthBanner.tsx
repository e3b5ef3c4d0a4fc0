/*
 * Decides whether the health card is shown, and slides it in and out. The polled health state and
 * the last dismissed signature together give `visible`, which starts the spring or puts the offset
 * back. The offset lives here and not in the card, so it outlasts the card's unmounting.
 */
import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';
import { lazyPart } from '@/ui/lazyPart';
import { healthSignature, isHealthBannerVisible, useServiceHealth } from './serviceHealth';

const HealthCard = lazyPart(() => import('./HealthCard'), 'HealthCard');
const HIDDEN_OFFSET = -100;

/** Floats over the screens while features of the service are down or slow. */
export function ServiceHealthBanner() {
  const health = useServiceHealth();
  const [dismissedSignature, setDismissedSignature] = useState<string | null>(null);
  const [expanded, setExpanded] = useState(false);
  const [offset] = useState(() => new Animated.Value(HIDDEN_OFFSET));
  const visible = isHealthBannerVisible(health, dismissedSignature);

  useEffect(() => {
    if (visible) {
      Animated.spring(offset, {
        toValue: 0,
        tension: 65,
        friction: 11,
        useNativeDriver: hasNativeDriver,
      }).start();
    } else {
      // The card is already gone, so the offset jumps back without animation, ready for the next
      // slide in.
      offset.setValue(HIDDEN_OFFSET);
    }
  }, [visible, offset]);

  if (!visible) return null;

  // The signature is stored only after the slide out, because storing it unmounts the card.
  function dismiss() {
    const signature = healthSignature(health.affectedFeatures);
    Animated.timing(offset, {
      toValue: HIDDEN_OFFSET,
      duration: 150,
      useNativeDriver: hasNativeDriver,
    }).start(() => setDismissedSignature(signature));
  }

  return (
    <HealthCard
      affectedFeatures={health.affectedFeatures}
      offset={offset}
      expanded={expanded}
      onToggle={() => setExpanded(!expanded)}
      onDismiss={dismiss}
    />
  );
}
