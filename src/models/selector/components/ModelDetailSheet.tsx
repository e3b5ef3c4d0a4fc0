/*
 * Builds the page for one model from a fixed header, a scrolling body and a fixed button for
 * choosing the model. The model comes in as a prop and is passed down to the sections, which work
 * out their own content. Going back calls onBack, closing uses the sheet's own action, and
 * choosing goes through useSelectAndClose. The page keeps no state, so the parent decides which
 * model is shown and whether it is selected.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Check from 'lucide-react-native/icons/check';
import Star from 'lucide-react-native/icons/star';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { ProviderIcon } from '@/models/components/ProviderIcon';
import { useToggleModelFavorite } from '@/models/data/modelUsage';
import { getProviderFromId, PROVIDER_INFO } from '@/models/data/providers';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';
import { DragAreaScrollView } from '@/ui/sheet/dragArea/SheetDragArea';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { Capabilities, Description, TechnicalDetails, UseCases } from './ModelDetailSections';
import { useSelectAndClose } from './useSelectAndClose';

type Props = {
  model: ModelInfo;
  /**
   * Turns the bottom button into a disabled sign that the model is in use.
   */
  isSelected: boolean;
  /**
   * Leaves this page without closing the sheet, unlike the X button.
   */
  onBack: () => void;
  onSelect: (model: ModelInfo) => void;
};

/**
 * Used for both the outline and the fill of the star, so that a favourite looks solid.
 */
const AMBER = '#fbbf24';

/** Shows the details of one model, in place of the selector's list. */
export function ModelDetailSheet({ model, isSelected, onBack, onSelect }: Props) {
  const { colors } = useTheme();
  const { detail, actions, badges, selector } = useCopy(getModelSelectorCopy);
  const reading = useReadingDirection();
  const { close } = useSheetActions();
  // The button must call this wrapper rather than onSelect, which alone would only report the
  // choice.
  const choose = useSelectAndClose(onSelect);
  const favoriteToggle = useToggleModelFavorite();
  // Read from the prop with no local copy, so the star changes when the parent passes an updated
  // model.
  const isFavorite = model.is_favorite;

  // The favourite star is a ready element with its own colour, while the empty one is passed as a
  // component and takes the button's colour. The mutation sends the wanted state, not a request to
  // flip it. The back arrow points right in right-to-left languages. When the model is selected,
  // the visible label changes to the active badge, but the accessibility label still names the
  // model. The header and the button are outside the scroll view, so they stay in view beside a
  // long body.
  return (
    <>
      <Row style={[styles.header, { borderColor: colors.border }]}>
        <Button
          label={detail.back}
          variant="plain"
          color="foreground"
          weight="medium"
          icon={reading.isRtl ? ArrowRight : ArrowLeft}
          iconSize={18}
          onPress={onBack}
          style={styles.back}
        />
        <View style={styles.spacer} />
        <IconButton
          icon={isFavorite ? <Star size={20} color={AMBER} fill={AMBER} /> : Star}
          label={(isFavorite ? actions.removeFavorite : actions.addFavorite)(model.name)}
          color="mutedForeground"
          switchesBack
          onPress={() => favoriteToggle.mutate({ modelId: model.id, isFavorite: !isFavorite })}
        />
        <IconButton icon={X} label={selector.close} color="mutedForeground" onPress={close} />
      </Row>
      <DragAreaScrollView tabIndex={0} contentContainerStyle={styles.body}>
        <Identity model={model} />
        {model.description ? <Description text={model.description} /> : null}
        <UseCases model={model} />
        <Capabilities model={model} />
        <TechnicalDetails model={model} />
      </DragAreaScrollView>
      <View style={[styles.actions, { borderColor: colors.border }]}>
        <Button
          label={isSelected ? badges.active : detail.selectModel(model.name)}
          accessibilityLabel={detail.selectModel(model.name)}
          variant={isSelected ? 'secondary' : 'primary'}
          icon={isSelected ? Check : null}
          disabled={isSelected}
          disabledOpacity={0.8}
          onPress={() => choose(model)}
          style={styles.select}
        />
      </View>
    </>
  );
}

/**
 * Shows the icon, the model's name and the provider's name at the top of the body.
 */
function Identity({ model }: { model: ModelInfo }) {
  const { colors } = useTheme();
  const { sections } = useCopy(getModelSelectorCopy);
  // Derived from the model's id and used for the name below. The icon prefers model.provider and
  // falls back to this when that is missing or empty.
  const provider = getProviderFromId(model.openrouter_id);
  // The provider "other" takes its name from the translated copy, and the rest take theirs from
  // PROVIDER_INFO.
  return (
    <View style={styles.identity}>
      <View style={[styles.badge, { backgroundColor: withAlpha(colors.primary, 0.1) }]}>
        <ProviderIcon provider={model.provider || provider} size={34} />
      </View>
      <Text role="heading" size={22} weight="semiBold" align="center" numberOfLines={2}>
        {model.name}
      </Text>
      <Text size={14} color="mutedForeground">
        {provider === 'other' ? sections.other : PROVIDER_INFO[provider].name}
      </Text>
    </View>
  );
}

/**
 * The spacer takes the free width of the header, which keeps Back at one end and the star and X at
 * the other.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: 56,
    paddingHorizontal: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  back: { paddingHorizontal: 12 },
  spacer: { flex: 1 },
  body: { gap: 24, padding: 20 },
  identity: { alignItems: 'center', gap: 4 },
  badge: {
    width: 64,
    height: 64,
    marginBottom: 8,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
  actions: { paddingHorizontal: 20, paddingTop: 12, borderTopWidth: StyleSheet.hairlineWidth },
  select: { minHeight: 46 },
});
