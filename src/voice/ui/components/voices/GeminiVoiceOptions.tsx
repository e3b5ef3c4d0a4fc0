/*
 * Draws voices in titled radio groups, where a row has a preview button beside the part that
 * selects the voice. It stores no choice: a tap goes out through `onSelect`, and the tick moves
 * when the parent passes a new `value`. During a save, `savingVoice` marks one row as busy and
 * dims the others. Once a group is laid out, the position of the chosen row is reported to the
 * parent.
 */
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getSettingsCopy } from '@/settings/settings.copy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TickBox } from '@/ui/controls/TickBox';
import { Divider } from '@/ui/Divider';
import { Row } from '@/ui/Row';
import {
  GEMINI_LIVE_FEATURED_VOICE_GROUPS,
  GEMINI_LIVE_FEATURED_VOICES,
} from '@/voice/engine/voiceCatalogue';
import { Eyebrow } from '../Eyebrow';
import { PreviewButton } from './PreviewButton';
import { useVoiceDescription } from './useVoiceDescription';

/**
 * Rows take this as their minimum height, and the position of the chosen row is calculated from
 * it. Vertical padding or a gap between rows would make the reported position wrong unless the sum
 * includes it.
 */
const ROW_HEIGHT = 50;
/**
 * The keys are the labels of the catalogue's groups, so a new group there needs an entry here.
 */
const GROUP_LABELS = { Male: 'voice.male', Female: 'voice.female' } as const;

type Props = {
  value: string;
  onSelect: (voice: string) => void;
  disabled?: boolean;
  /**
   * The voice whose choice is being saved. Null or undefined matches no row, so none is busy or
   * dimmed.
   */
  savingVoice?: string | null;
  /** Called with the top of the chosen row. */
  onChosenLayout?: (top: number) => void;
};

/** Lists the featured voices. If the chosen voice isn't one of them, it comes first. */
export function GeminiVoiceOptions(props: Props) {
  const { text } = useCopy(getSettingsCopy);
  const isFeatured = GEMINI_LIVE_FEATURED_VOICES.some((voice) => voice === props.value);
  const groups: { title: string; voices: readonly string[] }[] = [
    ...(isFeatured ? [] : [{ title: text('voice.currentSelection'), voices: [props.value] }]),
    ...GEMINI_LIVE_FEATURED_VOICE_GROUPS.map(({ label, voices }) => ({
      title: text(GROUP_LABELS[label]),
      voices,
    })),
  ];

  // The title serves as key too, so no two groups may have the same one.
  return groups.map(({ title, voices }) => (
    <View
      key={title}
      role="radiogroup"
      aria-label={title}
      onLayout={({ nativeEvent: { layout } }) => {
        // A group at 100 with a height of 232 and four voices has its second row at 100 + 232 - 3
        // * 50 = 182. Groups without the chosen voice get -1 here and report nothing.
        const chosenIndex = voices.indexOf(props.value);
        // Counts from the bottom, as the header's height depends on the text size.
        if (chosenIndex >= 0)
          props.onChosenLayout?.(layout.y + layout.height - (voices.length - chosenIndex) * ROW_HEIGHT);
      }}
    >
      <Row gap={10} style={styles.header}>
        <Eyebrow>{title}</Eyebrow>
        <View style={styles.fill}>
          <Divider />
        </View>
      </Row>
      {voices.map((voice) => (
        <VoiceRow key={voice} voice={voice} {...props} />
      ))}
    </View>
  ));
}

function VoiceRow({ voice, value, onSelect, disabled, savingVoice }: Props & { voice: string }) {
  const { colors } = useTheme();
  const { text } = useCopy(getSettingsCopy);
  const { name, style } = useVoiceDescription(voice);
  const isSelected = voice === value;
  const isSaving = voice === savingVoice;
  // If `value` still names the old voice during a save, both rows are tinted, but the old one is
  // dimmed as well.
  const tint = (isSelected || isSaving) && { backgroundColor: withAlpha(colors.primary, 0.08) };

  // During a save the whole row is dimmed, so the preview button keeps an opacity of 1; with its
  // own 0.5 it would end at 0.25. When the list is disabled without a save, the button alone fades
  // and the names stay at full strength.
  return (
    <Row gap={12} style={[styles.row, tint, savingVoice && !isSaving ? styles.dimmed : null]}>
      <PreviewButton
        sample={{ voice }}
        playLabel={text('voice.preview', { voice: name })}
        stopLabel={text('voice.stopPreview', { voice: name })}
        disabled={disabled}
        disabledOpacity={savingVoice ? 1 : 0.5}
      />
      <Pressable
        role="radio"
        // A voice that is newer than the app has no `style` here.
        accessibilityLabel={[name, style].filter(Boolean).join(', ')}
        selected={isSelected}
        busy={isSaving}
        disabled={disabled}
        disabledOpacity={1}
        onPress={() => onSelect(voice)}
        style={styles.fill}
      >
        <Row gap={8} style={styles.choice}>
          <Text weight={isSelected ? 'semiBold' : 'medium'} align="start" style={styles.fill}>
            {name}
            {style ? <Text size={13} weight="regular" color="mutedForeground">{` · ${style}`}</Text> : null}
          </Text>
          {isSaving ? (
            <ActivityIndicator color={colors.primary} />
          ) : (
            <TickBox round isTicked={isSelected} outline={withAlpha(colors.mutedForeground, 0.45)} />
          )}
        </Row>
      </Pressable>
    </Row>
  );
}

const styles = StyleSheet.create({
  header: { paddingTop: 12, paddingBottom: 6, paddingHorizontal: 12 },
  fill: { flex: 1 },
  row: { paddingHorizontal: 12, borderRadius: 14 },
  dimmed: { opacity: 0.5 },
  choice: { minHeight: ROW_HEIGHT },
});
