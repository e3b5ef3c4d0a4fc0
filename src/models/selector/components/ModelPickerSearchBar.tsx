/*
 * Draws the search field with a category button at its start and one changing button at its end.
 * Everything it shows comes from the selector state, and each action sends back only the fields it
 * changes. The two menus are drawn elsewhere: this bar just sets which one is open. One menu field
 * serves both, so they can't be open together.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Search from 'lucide-react-native/icons/search';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { TextInput } from '@/ui/controls/TextInput';
import { Row } from '@/ui/Row';
import type { ChangeSelector, SelectorState } from './useSelectorState';

/**
 * The modelCount is the size of the whole catalogue, before category or filters apply, and is used
 * only for the placeholder.
 */
type Props = { state: SelectorState; modelCount: number; onChange: ChangeSelector };

export function ModelPickerSearchBar({ state, modelCount, onChange }: Props) {
  const { category, query, providers, menu } = state;
  const { colors } = useTheme();
  const { selector, categories, menus } = useCopy(getModelSelectorCopy);
  // Pressing the button of the open menu closes it, and pressing the other button switches. With
  // menu at category, toggle('category') gives null and toggle('providers') gives providers.
  const toggle = (wanted: SelectorState['menu']) => onChange({ menu: menu === wanted ? null : wanted });
  const isChoosingCategory = menu === 'category';
  // With 3 models the text names the number. With 0, as before the catalogue has loaded, it falls
  // back to the plain wording.
  const placeholder = modelCount ? selector.searchAll(modelCount) : selector.search;

  // Typing also closes an open menu, so that the results aren't covered. The end button depends on
  // the raw query: even a single space shows the clear button, and the provider filter returns
  // once the field is empty. Clearing leaves the menu field alone, so an open category menu stays
  // open.
  return (
    <Row style={[styles.field, { backgroundColor: withAlpha(colors.foreground, 0.06) }]}>
      <Button
        label={categories[category]}
        accessibilityLabel={menus.category(categories[category])}
        expanded={isChoosingCategory}
        size="small"
        numberOfLines={1}
        trailingIcon={
          <ChevronDown size={13} color={isChoosingCategory ? colors.primary : colors.mutedForeground} />
        }
        fill={isChoosingCategory ? withAlpha(colors.primary, 0.16) : withAlpha(colors.foreground, 0.08)}
        color={isChoosingCategory ? 'primary' : 'foreground'}
        onPress={() => toggle('category')}
        style={styles.chip}
      />
      <View style={[styles.divider, { backgroundColor: withAlpha(colors.foreground, 0.15) }]} />
      <Search size={15} color={colors.mutedForeground} />
      <TextInput
        accessibilityLabel={placeholder}
        value={query}
        onChangeText={(text) => onChange({ query: text, menu: null })}
        placeholder={placeholder}
        placeholderTextColor={withAlpha(colors.mutedForeground, 0.8)}
        size={14}
        autoCorrect={false}
        autoCapitalize="none"
        returnKeyType="search"
        hidesFocusRing
        style={styles.input}
      />
      {query ? (
        <IconButton
          icon={X}
          label={selector.clearSearch}
          size={30}
          iconSize={16}
          color="mutedForeground"
          onPress={() => onChange({ query: '' })}
        />
      ) : (
        <IconButton
          icon={SlidersHorizontal}
          label={providers.length ? menus.activeFilters(providers.length) : menus.filters}
          expanded={menu === 'providers'}
          size={30}
          iconSize={16}
          color={providers.length || menu === 'providers' ? 'primary' : 'mutedForeground'}
          onPress={() => toggle('providers')}
        />
      )}
    </Row>
  );
}

/**
 * The input stretches to the height of the field and has no padding, so a tap above or below the
 * text still lands in it.
 */
const styles = StyleSheet.create({
  field: {
    minHeight: 38,
    gap: 8,
    marginHorizontal: 20,
    marginBottom: 8,
    paddingHorizontal: 5,
    borderRadius: 12,
  },
  chip: { minHeight: 28, paddingHorizontal: 10, paddingVertical: 2, gap: 4, borderRadius: 8 },
  divider: { width: 1, height: 16 },
  input: { flex: 1, alignSelf: 'stretch', padding: 0 },
});
