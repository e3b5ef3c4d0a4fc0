/*
 * Fills the screen while the workspace is made, with an orb, a title and, if the texts contain
 * any, a list of steps. The list runs on its own timer and learns nothing of the real work.
 * Leaving this phase is therefore up to the code that renders it.
 */
import Check from 'lucide-react-native/icons/check';
import Circle from 'lucide-react-native/icons/circle';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { useTexts } from '../OnboardingContext';
import { GeneratingOrb } from '../orbs';
import { Headline } from '../pieces';
import { layout } from './layout';

/**
 * With five steps, the last one becomes active after 4 × 2.2 = 8.8 seconds.
 */
const STEP_MS = 2200;

export function GeneratingPhase() {
  const { generatingTitle, generatingBody, generationSteps } = useTexts();
  return (
    <ScrollView contentContainerStyle={layout.centredPage}>
      <Headline picture={<GeneratingOrb />} title={generatingTitle} body={generatingBody} />
      {generationSteps.length > 0 && <Steps steps={generationSteps} />}
    </ScrollView>
  );
}

/**
 * The steps of making a workspace. The service doesn't report its progress, so they advance by time, and the last one
 * stays active.
 */
function Steps({ steps }: { steps: string[] }) {
  const { colors } = useTheme();
  const [current, setCurrent] = useState(0);
  // The list must not be empty, or this would be -1; `GeneratingPhase` checks that first.
  const last = steps.length - 1;
  useEffect(() => {
    // The updater receives the latest step, so the effect needn't depend on `current` and the
    // interval isn't restarted at each tick. With three steps, the index goes 0, 1, 2 and then
    // stays at 2.
    const timer = setInterval(() => setCurrent((step) => Math.min(step + 1, last)), STEP_MS);
    return () => clearInterval(timer);
  }, [last]);

  const looks = {
    done: { sign: <Check size={18} color={colors.success} />, color: 'foreground', weight: 'regular' },
    current: { sign: <ActivityIndicator color={colors.primary} />, color: 'primary', weight: 'semiBold' },
    pending: {
      sign: <Circle size={16} color={colors.mutedForeground} />,
      color: 'mutedForeground',
      weight: 'regular',
    },
  } as const;

  return (
    <Card style={styles.steps}>
      {steps.map((step, index) => {
        // With `current` at 1, step 0 is done, step 1 is active and step 2 is pending.
        const { sign, color, weight } =
          index === current ? looks.current : looks[index < current ? 'done' : 'pending'];
        // The text is the key, so no two steps may read the same.
        return (
          <Row key={step} gap={12}>
            <View style={styles.sign}>{sign}</View>
            <Text color={color} weight={weight} style={layout.fill}>
              {step}
            </Text>
          </Row>
        );
      })}
    </Card>
  );
}

/**
 * The box of `sign` has a fixed size, so the texts line up although the icons differ in size.
 */
const styles = StyleSheet.create({
  steps: { gap: 14, padding: 18 },
  sign: { width: 22, height: 22, alignItems: 'center', justifyContent: 'center' },
});
