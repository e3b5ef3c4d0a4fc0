/*
 * Draws the steps of a turn as a list, each with a glyph, a verb and, if there is one, an outcome.
 * It keeps no state and takes the steps in the order given. ActivityLine uses the same glyph
 * table, so a step has the same icon in both places.
 */
import FileText from 'lucide-react-native/icons/file-text';
import Search from 'lucide-react-native/icons/search';
import Terminal from 'lucide-react-native/icons/terminal';
import Wrench from 'lucide-react-native/icons/wrench';
import Zap from 'lucide-react-native/icons/zap';
import { StyleSheet, View } from 'react-native';
import type { NarratedStep } from '@/chat/activity/data/steps/narration';
import { isStillRunning } from '@/chat/activity/data/toolExecution';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';

/**
 * The keys have to cover the values of a step's `glyph`, since the lookups have no fallback.
 */
export const GLYPHS = { search: Search, terminal: Terminal, zap: Zap, file: FileText, wrench: Wrench };

/** Lists the steps of a turn. */
export function Rail({ steps }: { steps: NarratedStep[] }) {
  return (
    <View role="list" style={styles.rail}>
      {steps.map((step) => (
        <View key={step.id} role="listitem" style={styles.step}>
          <View style={styles.gutter}>
            <Icon source={GLYPHS[step.glyph]} size={14} color={glyphColor(step)} />
          </View>
          <View style={styles.texts}>
            <Text
              numberOfLines={2}
              size={14}
              lineHeight={20}
              color={step.failed ? 'destructive' : 'foreground'}
            >
              {step.verb}
            </Text>
            {step.outcome ? (
              <Text numberOfLines={1} size={13} lineHeight={18} color="mutedForeground">
                {step.outcome}
              </Text>
            ) : null}
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * Failure is tested first, so it decides the colour whatever the running state.
 */
function glyphColor(step: NarratedStep) {
  if (step.failed) return 'destructive';
  return isStillRunning(step) ? 'primary' : 'mutedForeground';
}

/**
 * The gutter is as wide as the mark in ActivityIcon, and the gap equals that of the line above, so
 * the texts start at 28 + 10 = 38, below the headline. The gutter's height equals the verb's line
 * height, which centres the glyph on the first line.
 */
const styles = StyleSheet.create({
  rail: { gap: 10 },
  step: { flexDirection: 'row', gap: 10 },
  gutter: { width: 28, height: 20, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
});
