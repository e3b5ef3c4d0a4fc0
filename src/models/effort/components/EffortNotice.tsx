/*
 * Shows a banner about the saved effort level, if that is "quality" or "balanced". It waits for
 * both the bench and the acknowledgements stored on the device. An acknowledgement hides a level's
 * notice for good, while closing it lasts only until the next mount. For "balanced", closing also
 * acknowledges; the warning for "quality" has a separate button for that.
 */
import Info from 'lucide-react-native/icons/info';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import X from 'lucide-react-native/icons/x';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useHarnessBench } from '@/models/effort/data/harnessBench';
import { getEffortCopy } from '@/models/effort/effort.copy';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asOneOf } from '@/services/parse';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

/**
 * The levels that have a notice. Each needs a title and a body in the copy, which is looked up by
 * level.
 */
const LEVELS = ['quality', 'balanced'] as const;
type Level = (typeof LEVELS)[number];

/**
 * Each level has its own key, so acknowledging one notice doesn't hide the other. Changing the
 * format would bring back notices that users have already acknowledged.
 */
const storageKey = (level: Level) => `marrowtide.effortNotice.${level}`;

/**
 * A failed read counts as not acknowledged, so the notice is shown once too often rather than not
 * at all.
 */
async function readAcknowledged() {
  // The results keep the order of `LEVELS`, and the filter below relies on that. Each read catches
  // its own error, so that one failure doesn't lose the other answer.
  const stored = await Promise.all(
    LEVELS.map((level) => keyValueStore.getItem(storageKey(level)).catch(() => null)),
  );
  // For example, the stored values ['1', null] give ['quality'].
  return LEVELS.filter((_, index) => stored[index] === '1');
}

/**
 * Explains the saved effort level: how much a turn may cost. The warning about "quality" returns until it is
 * acknowledged.
 */
export function EffortNotice() {
  const { colors } = useTheme();
  const copy = useCopy(getEffortCopy).notice;
  const bench = useHarnessBench().data;
  /** Undefined until the device's storage has been read, so that a dismissed notice doesn't flash. */
  const [acknowledged, setAcknowledged] = useState<Level[]>();
  /** The level whose notice was closed, until this component is mounted again. */
  const [closed, setClosed] = useState<Level>();
  // Reads the storage once per mount; `acknowledge` updates the state itself afterwards.
  useEffect(() => {
    readAcknowledged().then(setAcknowledged);
  }, []);

  // Goes by the saved level, not by the one that `EffortPill` has set for the next turn.
  const level = bench?.configured ? asOneOf(LEVELS, bench.stored.effort) : null;
  if (!level || !acknowledged || acknowledged.includes(level) || level === closed) return null;

  const isWarning = level === 'quality';
  const tone = isWarning ? colors.warning : colors.primary;
  // The state changes first, so the banner goes at once. If the write fails, the error is dropped
  // and the notice can return at the next mount.
  const acknowledge = () => {
    setAcknowledged([...acknowledged, level]);
    keyValueStore.setItem(storageKey(level), '1').catch(() => {});
  };
  const close = () => {
    setClosed(level);
    if (!isWarning) acknowledge();
  };

  // Only the warning has the role "alert", which screen readers may announce without being asked.
  return (
    <Row
      role={isWarning ? 'alert' : undefined}
      style={[styles.banner, { backgroundColor: withAlpha(tone, 0.1), borderColor: withAlpha(tone, 0.45) }]}
    >
      <Icon source={isWarning ? TriangleAlert : Info} size={16} color={tone} />
      <View style={styles.texts}>
        <Text testID="effort-notice" size={13} weight="semiBold" color={tone} align="start">
          {copy[level].title}
        </Text>
        <Text testID="effort-notice" size={12} lineHeight={17} color={tone} align="start">
          {copy[level].body}
        </Text>
      </View>
      {isWarning && (
        <Button
          label={copy.gotIt}
          size="small"
          pill
          fill={withAlpha(tone, 0.22)}
          color="foreground"
          onPress={acknowledge}
        />
      )}
      <IconButton
        icon={X}
        label={copy.dismiss}
        size={24}
        iconSize={16}
        color="mutedForeground"
        onPress={close}
      />
    </Row>
  );
}

const styles = StyleSheet.create({
  banner: {
    gap: 10,
    marginHorizontal: 12,
    marginBottom: 8,
    padding: 10,
    borderRadius: 14,
    borderWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, gap: 2 },
});
