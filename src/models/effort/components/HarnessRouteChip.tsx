/*
 * Sums up a reply's routes in a small chip that expands to the list of hand-overs. All the wording
 * and the model count come from `summarizeRoutes`, and the only state kept here is whether the
 * list is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { type Route, summarizeRoutes } from '@/models/effort/data/harnessRoutes';
import { getEffortCopy } from '@/models/effort/effort.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

/** Names the models that worked on a reply, if there were several. */
export function HarnessRouteChip({ routes }: { routes: readonly Route[] }) {
  const { colors } = useTheme();
  const copy = useCopy(getEffortCopy).routes;
  const [isExpanded, setExpanded] = useState(false);
  const { summary, modelCount, handOvers } = summarizeRoutes(routes);
  // A reply by one model, or with no routes, shows nothing. This return has to stay below the
  // hooks, as React needs the same hooks in the same order on each render, and `routes` can grow
  // past one model while the chip is mounted.
  if (modelCount < 2) return null;

  return (
    <View style={styles.routes}>
      <Pressable
        accessibilityLabel={`${summary}. ${copy.count(modelCount)}`}
        expanded={isExpanded}
        feedback="highlight"
        onPress={() => setExpanded(!isExpanded)}
        style={styles.chip}
      >
        <Text size={12} color="mutedForeground">{`◆ ${summary} · ${copy.count(modelCount)}`}</Text>
      </Pressable>
      {isExpanded && (
        <View style={[styles.handOvers, { borderColor: colors.border }]}>
          <Text selectable size={12} lineHeight={19} color="mutedForeground">
            {handOvers.join('\n')}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  routes: { alignItems: 'flex-start', gap: 4 },
  chip: { maxWidth: '100%', marginHorizontal: -6, paddingHorizontal: 6, paddingVertical: 4, borderRadius: 8 },
  handOvers: {
    maxWidth: '100%',
    marginStart: 5,
    paddingStart: 10,
    borderStartWidth: StyleSheet.hairlineWidth,
  },
});
