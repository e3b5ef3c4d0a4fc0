import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { Row } from '@/ui/Row';
import { usePlanText, useTint } from '../planLook';
import { layout, Panel, Small, TintButton } from '../planParts';

type Props = { durationMs: number; onElapsed: () => void; onCancel: () => void };

/** Counts by the clock and not by its ticks, which a phone leaves out while it sleeps. */
export function ClarifyCountdown({ durationMs, onElapsed, onCancel }: Props) {
  const text = usePlanText();
  const tint = useTint();
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const [remainingMs, setRemainingMs] = useState(durationMs);
  const elapse = useEffectEvent(onElapsed);

  useEffect(() => {
    const deadline = Date.now() + durationMs;
    const ticker = setInterval(() => {
      const left = deadline - Date.now();
      setRemainingMs(Math.max(0, left));
      if (left > 0) return;
      clearInterval(ticker);
      elapse();
    }, 250);
    return () => clearInterval(ticker);
  }, [durationMs]);

  return (
    <Panel tone="warning" style={styles.strip}>
      <Row gap={8}>
        <Small role="timer" color="foreground" style={layout.fill}>
          {`${text('Continuing with the assumptions below in')} `}
          <Small weight="bold" color="foreground">{`${Math.ceil(remainingMs / 1000)}s`}</Small>
          {text(' — answer to steer it instead.')}
        </Small>
        <TintButton
          label={text('Wait for me')}
          accessibilityLabel={labels.plan.waitForMe}
          haptic="selection"
          onPress={onCancel}
        />
      </Row>
      <View
        style={[
          styles.bar,
          { width: `${(100 * remainingMs) / durationMs}%`, backgroundColor: tint('warning', 1) },
        ]}
      />
    </Panel>
  );
}

const styles = StyleSheet.create({
  strip: { overflow: 'hidden' },
  bar: { position: 'absolute', start: 0, bottom: 0, height: 2 },
});
