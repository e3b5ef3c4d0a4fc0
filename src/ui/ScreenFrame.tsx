import type { Href } from 'expo-router';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { GradientBackground } from '@/theme/GradientBackground';
import { IconButton } from './controls/IconButton';
import { useReadingDirection } from './hooks/useReadingDirection';
import { defineMotion, MotionView } from './motion/MotionView';
import { useReduceMotion } from './motion/useReduceMotion';
import { Row } from './Row';
import { goBackOr } from './ScreenHeader';

const entrance = (ms: number, rise: number, opacity = 0) =>
  defineMotion({
    frames: {
      from: { opacity, transform: `translateY(${rise}px)` },
      to: { opacity: 1, transform: 'translateY(0px)' },
    },
    animationDuration: `${ms}ms`,
    animationTimingFunction: 'ease-out',
  });

const ENTRANCES = { rise: entrance(280, 12), fade: entrance(250, 0), nudge: entrance(220, 8, 1) };

type ScreenFrameProps = PropsWithChildren<{
  /** Where the back button leads when no screen lies below. */
  backTo: Href;
  backLabel?: string;
  actions?: ReactNode;
  enters: keyof typeof ENTRANCES;
}>;

/** The frame of a screen that draws its own title: a row of buttons, and below it the content. */
export function ScreenFrame({ backTo, backLabel, actions, enters, children }: ScreenFrameProps) {
  const { t } = useLocalization();
  const { isRtl } = useReadingDirection();
  const { top } = useSafeAreaInsets();
  const isCalm = useReduceMotion();

  return (
    <View style={styles.fill}>
      <GradientBackground />
      <View style={[styles.fill, styles.column, { paddingTop: top }]}>
        <Row gap={4} style={styles.buttons}>
          <IconButton
            icon={isRtl ? ArrowRight : ArrowLeft}
            iconSize={22}
            label={backLabel ?? t('actions.back')}
            haptic="lightImpact"
            onPress={() => goBackOr(backTo)}
          />
          <View style={styles.fill} />
          {actions}
        </Row>
        <MotionView motion={isCalm ? null : ENTRANCES[enters]} style={styles.fill}>
          {children}
        </MotionView>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { width: '100%', maxWidth: 760, alignSelf: 'center' },
  buttons: { paddingStart: 8, paddingEnd: 14, paddingVertical: 6 },
});
