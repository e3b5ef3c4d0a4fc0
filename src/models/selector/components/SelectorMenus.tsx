/*
 * Draws the menu named in the selector state, either categories or providers, over the model list.
 * The two behave differently: picking a category closes the menu, while providers can be ticked
 * one after another until the user dismisses it. Choices go out through onChange and come back as
 * state, which then marks the selected options.
 */
import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { filterByCategory } from '@/models/data/catalogue';
import { listProviders } from '@/models/selector/data/providerGroups';
import { listCategories } from '@/models/selector/data/selectorEntries';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { useTheme } from '@/theme/ThemeProvider';
import { ListRow, type ListRowProps } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { Backdrop } from '@/ui/overlay/Backdrop';
import type { ChangeSelector, SelectorState } from './useSelectorState';

/**
 * Takes the whole catalogue, since the category menu counts models across all of it.
 */
type Props = { state: SelectorState; models: ModelInfo[]; onChange: ChangeSelector };

/** The open menu, if there is one. It is at the top of its parent, and a backdrop covers the rest. */
export function SelectorMenus({ state, models, onChange }: Props) {
  const { categories, menus } = useCopy(getModelSelectorCopy);
  const close = () => onChange({ menu: null });
  if (!state.menu) return null;

  if (state.menu === 'category') {
    return (
      <PickerMenu align="left" onDismiss={close}>
        {listCategories(models).map(({ category, count }) => (
          <Option
            key={category}
            label={categories[category]}
            description={menus.modelCount(count)}
            selected={category === state.category}
            onPress={() => onChange({ category, menu: null })}
          />
        ))}
      </PickerMenu>
    );
  }

  // Offers only providers with a model in the current category. The search text plays no part, so
  // typing doesn't shorten this menu.
  const providers = listProviders(filterByCategory(models, state.category));
  const chosen = state.providers;
  // Builds a new array and leaves the menu open. With a and b chosen, toggling a gives [b], and
  // toggling c gives [a, b, c].
  const toggle = (key: string) =>
    onChange({
      providers: chosen.includes(key) ? chosen.filter((other) => other !== key) : [...chosen, key],
    });

  return (
    <PickerMenu align="right" onDismiss={close}>
      {providers.map(({ key, label }) => (
        <Option key={key} label={label} selected={chosen.includes(key)} onPress={() => toggle(key)} />
      ))}
      {providers.length === 0 && (
        <Text size={13} color="mutedForeground" style={styles.empty}>
          {menus.noProviders}
        </Text>
      )}
    </PickerMenu>
  );
}

type MenuProps = PropsWithChildren<{ align: 'left' | 'right'; onDismiss: () => void }>;

/**
 * The backdrop comes before the menu, so the menu lies on top and keeps its own presses. The align
 * value becomes the style key, so left gives left: 20, in line with the search field's margin.
 * With persisted taps, an option reacts to the first tap even while the keyboard is up.
 */
function PickerMenu({ align, onDismiss, children }: MenuProps) {
  const { colors } = useTheme();
  return (
    <>
      <Backdrop pointerOnly onPress={onDismiss} />
      <View
        style={[styles.menu, { [align]: 20, backgroundColor: colors.popover, borderColor: colors.border }]}
      >
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.options}>
          {children}
        </ScrollView>
      </View>
    </>
  );
}

/**
 * The row's props are spread first, so the role, style and label settings here win over the
 * caller's.
 */
const Option = (row: ListRowProps) => (
  <ListRow
    {...row}
    role="button"
    style={styles.option}
    labelProps={{
      size: 14,
      numberOfLines: 1,
      weight: row.selected ? 'semiBold' : 'regular',
      color: row.selected ? 'primary' : 'foreground',
    }}
  />
);

/**
 * A long list stops at 90% of the parent's height and scrolls inside the menu.
 */
const styles = StyleSheet.create({
  menu: {
    position: 'absolute',
    top: 0,
    minWidth: 190,
    maxWidth: 260,
    maxHeight: '90%',
    borderRadius: 14,
    borderWidth: StyleSheet.hairlineWidth,
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.16)',
  },
  options: { padding: 4 },
  option: { minHeight: 44, paddingVertical: 6, borderRadius: 10 },
  empty: { padding: 12 },
});
