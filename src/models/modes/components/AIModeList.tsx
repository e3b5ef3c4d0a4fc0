/*
 * Renders the choices for the next message: Auto, then the exact model or a button for all models,
 * then the offered presets. The props decide which row is active, and the component keeps no
 * choice of its own. Auto and the presets go through choosePreset, which reports the choice and
 * closes the sheet, while the model row hands its callback to the sheet's select action.
 */
import Hammer from 'lucide-react-native/icons/hammer';
import LayoutList from 'lucide-react-native/icons/layout-list';
import Presentation from 'lucide-react-native/icons/presentation';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { ProviderIcon } from '@/models/components/ProviderIcon';
import { findModel } from '@/models/data/catalogue';
import { asAIMode, DEFAULT_CHAT_MODE } from '@/models/data/chatModes';
import type { HarnessPreset } from '@/models/data/harnessPresets';
import { useModelsFromInit } from '@/models/data/modelsFromInit';
import { composerModeLabel, iosModeLabel } from '@/models/modes/data/modeLabel';
import { useOfferedPresets } from '@/models/modes/data/offeredPresets';
import { getModeLabelsCopy } from '@/models/modes/modeLabels.copy';
import { lookUp } from '@/services/parse';
import type { IconComponent } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { ModeListScroller } from './ModeListScroller';
import { ModeRow } from './ModeRow';
import { IOS_AI_MODE_META } from './modeLooks';

type Props = {
  selectionType: 'mode' | 'exact_model';
  selectedMode?: string | null;
  selectedModel?: string | null;
  isAutoMode: boolean;
  /**
   * Takes the active mark from the Auto row, even while isAutoMode is true.
   */
  activePresetId?: string | null;
  /** Receives null if no preset is active any more. */
  onChoosePreset: (preset: HarnessPreset | null) => void;
  onSelectAuto: () => void;
  /** Called once the sheet has closed, to open the list of all models. */
  onAdvancedPress: () => void;
  /**
   * Called last after a press on Auto or a preset. The rows that lead to all models use select
   * instead.
   */
  onClose: () => void;
};

/**
 * Keyed by preset id, which can differ from the mode id: "image" takes the icon of "images", and
 * "speech" that of "audio". A preset without an entry gets Sparkles.
 */
const PRESET_ICONS: Record<string, IconComponent> = {
  image: IOS_AI_MODE_META.images.icon,
  video: IOS_AI_MODE_META.video.icon,
  speech: IOS_AI_MODE_META.audio.icon,
  research: IOS_AI_MODE_META.research.icon,
  build: Hammer,
  deck: Presentation,
};

export function AIModeList(props: Props) {
  const {
    selectionType,
    selectedMode,
    selectedModel,
    isAutoMode,
    activePresetId,
    onChoosePreset,
    onSelectAuto,
    onClose,
  } = props;
  const { locale, t } = useLocalization();
  const copy = useCopy(getModeLabelsCopy);
  // Runs the given callback only after the list has gone, and once even if the row is pressed
  // twice. Calling onAdvancedPress directly would lose both.
  const { select } = useSheetActions();
  const { models } = useModelsFromInit();
  const presets = useOfferedPresets();
  // Falsy both in "mode" selection and when the selected model isn't found. Either way the row for
  // browsing all models takes the place of Custom.
  const exactModel = selectionType === 'exact_model' && findModel(models, selectedModel);
  // Names the mode in Auto's description. A missing or unknown mode falls back to the default, so
  // there is a label to show.
  const mode = iosModeLabel(asAIMode(selectedMode) ?? DEFAULT_CHAT_MODE, locale);
  // Other presets have no entry and so show no second line.
  const hints: Record<string, string> = { build: copy.buildHint, deck: copy.deckHint };

  /** Also turns on Auto, which chooses the model. */
  const choosePreset = (preset: HarnessPreset | null) => {
    // Auto comes before the preset, and closing comes last. The tests check this order.
    onSelectAuto();
    onChoosePreset(preset);
    onClose();
  };

  // Pressing the active preset passes null, which switches it off; pressing another passes that
  // preset.
  return (
    <ModeListScroller>
      <ModeRow
        icon={Sparkles}
        label={t('mode.auto')}
        badge={t('mode.new')}
        description={isAutoMode ? t('mode.autoDescriptionActive', { mode }) : t('mode.autoDescription')}
        isActive={isAutoMode && !activePresetId}
        onPress={() => choosePreset(null)}
      />
      {exactModel ? (
        <ModeRow
          icon={Sparkles}
          label={t('mode.custom')}
          description={exactModel.name}
          descriptionIcon={<ProviderIcon provider={exactModel.provider} size={12} />}
          isActive
          tintOpacity={0.07}
          onPress={() => select(props.onAdvancedPress)}
        />
      ) : (
        <ModeRow
          icon={LayoutList}
          label={copy.browseAll}
          isActive={false}
          onPress={() => select(props.onAdvancedPress)}
        />
      )}
      <Text
        role="heading"
        size={11}
        weight="semiBold"
        color="mutedForeground"
        align="start"
        style={styles.heading}
      >
        {copy.forThisMessage}
      </Text>
      {presets.map((preset) => (
        <ModeRow
          key={preset.id}
          icon={lookUp(PRESET_ICONS, preset.id) ?? Sparkles}
          label={composerModeLabel(locale, preset.id) ?? preset.label}
          description={lookUp(hints, preset.id)}
          isActive={preset.id === activePresetId}
          onPress={() => choosePreset(preset.id === activePresetId ? null : preset)}
        />
      ))}
    </ModeListScroller>
  );
}

const styles = StyleSheet.create({
  heading: {
    paddingHorizontal: 12,
    paddingTop: 14,
    paddingBottom: 4,
    textTransform: 'uppercase',
    letterSpacing: 0.8,
  },
});
