/*
 * Shows how a recipe runs as a row of chips, with a sheet that explains the chip that was tapped.
 * A plain function turns the recipe into a list of labels, icons and descriptions, with the mode
 * first. The component draws that list and keeps the tapped entry in its state, from which the
 * single shared sheet takes its title and text.
 */
import AudioLines from 'lucide-react-native/icons/audio-lines';
import Brain from 'lucide-react-native/icons/brain';
import ImageIcon from 'lucide-react-native/icons/image';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Music from 'lucide-react-native/icons/music';
import Search from 'lucide-react-native/icons/search';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Video from 'lucide-react-native/icons/video';
import Wrench from 'lucide-react-native/icons/wrench';
import Zap from 'lucide-react-native/icons/zap';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { asOneOf } from '@/services/parse';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import type { IconComponent } from '@/ui/controls/Icon';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { formatKeyLabel } from '../data/recipeLabels';
import { isRecipeOptionEnabled, isVoiceRecipe, type RecipeRecord } from '../data/recipeRecord';
import { getRecipeDetailCopy, type RecipeDetailCopy } from '../recipeDetail.copy';

/**
 * Holds what both places need: the chip shows the label and icon, the sheet the label and
 * description.
 */
type Capability = { label: string; icon: IconComponent; description: string };

/**
 * The keys must cover the output types accepted in `listCapabilities`, which looks up its icon
 * here without a fallback.
 */
const OUTPUT_ICONS = { chat: MessageSquare, image: ImageIcon, video: Video, audio: Music };

/** The recipe's mode comes first, in another style. */
function listCapabilities(recipe: RecipeRecord, { text }: RecipeDetailCopy) {
  // Each key names two texts, so a new one needs both a "label." and a "description." entry in the
  // copy.
  const capabilityOf = (
    key: 'agent' | 'standard' | 'voice' | 'reasoning' | 'web',
    icon: IconComponent,
  ): Capability => ({
    label: text(`label.${key}`),
    icon,
    description: text(`description.${key}`),
  });
  // Either sign is enough: a recipe marked as agentic counts as an agent even if its mode says
  // otherwise.
  const isAgent = recipe.mode === 'agent' || recipe.is_agentic;
  // Exactly one mode is chosen, and voice wins over agent. The list therefore is never empty, and
  // its first entry is the one that `ModeChips` highlights.
  const chips = [
    isVoiceRecipe(recipe)
      ? capabilityOf('voice', AudioLines)
      : isAgent
        ? capabilityOf('agent', Zap)
        : capabilityOf('standard', Sparkles),
  ];
  // These options add to the mode rather than replace it, so an agent with both gets three chips
  // before its output type.
  if (isRecipeOptionEnabled(recipe.options.reasoning)) chips.push(capabilityOf('reasoning', Brain));
  if (isRecipeOptionEnabled(recipe.options.webSearch)) chips.push(capabilityOf('web', Search));

  // An output type outside this list adds no chip.
  const type = asOneOf(['chat', 'image', 'video', 'audio'] as const, recipe.output_type);
  if (type) {
    // The same translated word labels the chip and fills the gap in its description.
    const output = text(`output.${type}`);
    chips.push({
      label: output,
      icon: OUTPUT_ICONS[type],
      description: text('description.output', { output }),
    });
  }
  // Empty names are dropped before counting, so the number on the chip agrees with the names
  // listed in the sheet.
  const toolkits = recipe.required_toolkits.map(formatKeyLabel).filter(Boolean);
  if (toolkits.length > 0) {
    // One chip stands for all toolkits. The singular has a text of its own, and the names appear
    // only in the sheet.
    chips.push({
      label: text(toolkits.length === 1 ? 'label.toolkitOne' : 'label.toolkitCount', {
        count: toolkits.length,
      }),
      icon: Wrench,
      description: text('description.toolkits', { toolkits: toolkits.join(', ') }),
    });
  }
  return chips;
}

/** Each chip opens a sheet that explains how the recipe runs. */
export function ModeChips({ recipe }: { recipe: RecipeRecord }) {
  const { primary } = useTheme().colors;
  const copy = useCopy(getRecipeDetailCopy);
  // `null` means that the sheet is closed. Keeping the whole entry saves looking it up again when
  // the sheet opens.
  const [openCapability, setOpenCapability] = useState<Capability | null>(null);
  // The fill and border are tints of the theme's primary color, so they follow a change of theme.
  // `as const` keeps names such as "primary" as literal types instead of widening them to
  // `string`.
  const modeLook = {
    selected: true,
    fill: withAlpha(primary, 0.14),
    color: 'primary',
    weight: 'semiBold',
    style: { borderWidth: 1, borderColor: withAlpha(primary, 0.45) },
  } as const;
  // Used for each chip after the first.
  const plainLook = {
    fill: 'inputSurface',
    color: 'foreground',
    iconColor: 'mutedForeground',
    weight: 'medium',
  } as const;

  return (
    <View style={styles.section}>
      <SectionLabel>{copy.text('label.mode')}</SectionLabel>
      <Row gap={8} style={styles.wraps}>
        {listCapabilities(recipe, copy).map((chip, index) => (
          <Button
            key={chip.label}
            pill
            icon={chip.icon}
            label={chip.label}
            textSize={14}
            {...(index === 0 ? modeLook : plainLook)}
            onPress={() => setOpenCapability(chip)}
          />
        ))}
      </Row>
      <BottomSheet
        visible={openCapability !== null}
        onClose={() => setOpenCapability(null)}
        title={openCapability?.label}
        contentStyle={styles.sheet}
      >
        <Text lineHeight={22} color="mutedForeground" align="start">
          {openCapability?.description}
        </Text>
      </BottomSheet>
    </View>
  );
}

/**
 * `wraps` lets the chips continue on another line when they don't fit the width.
 */
const styles = StyleSheet.create({
  section: { gap: 10 },
  wraps: { flexWrap: 'wrap' },
  sheet: { paddingHorizontal: 20, paddingBottom: 16 },
});
