import { ScrollView, StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { Chip } from '@/ui/controls/Chip';
import { ALL, FAVORITES } from '../data/libraryFilters';
import { formatCategoryLabel } from '../data/recipeLabels';
import { getRecipesTabCopy } from '../recipesTab.copy';

type FilterPillsProps = { filters: string[]; active: string; onChoose: (filter: string) => void };

export function FilterPills({ filters, active, onChoose }: FilterPillsProps) {
  const { text } = useCopy(getRecipesTabCopy);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.pills}
    >
      {filters.map((filter) => {
        const label =
          filter === ALL
            ? text('all')
            : filter === FAVORITES
              ? text('favorites')
              : formatCategoryLabel(filter);
        const isActive = filter === active;
        return (
          <Chip
            key={filter}
            label={label}
            accessibilityLabel={text('filterBy', { label })}
            selected={isActive}
            color={isActive ? 'primary' : 'mutedForeground'}
            onPress={() => onChoose(filter)}
          />
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { marginHorizontal: -20 },
  pills: { gap: 8, paddingHorizontal: 20, paddingVertical: 5 },
});
