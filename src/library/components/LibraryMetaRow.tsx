/*
 * Places the storage meter beside or above the library's menus and passes each choice to the
 * parent as a partial change. `offersOrigin` decides from the scope and type whether there is a
 * menu for the origin, and on the artifact tab both menus are left out. `Choice` is the button
 * behind both: it turns values and labels into options, and narrows the chosen text to one of its
 * values again.
 */
import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down';
import ImageIcon from 'lucide-react-native/icons/image';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import type { LibraryStorage } from '@/library/data/galleryAsset';
import {
  GALLERY_ORIGINS,
  GALLERY_SORTS,
  type LibraryChoices,
  offersOrigin,
} from '@/library/data/libraryFilters';
import { getLibraryCopy } from '@/library/library.copy';
import { asOneOf } from '@/services/parse';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { InlineDropdown } from '@/ui/menu/InlineDropdown';
import { Row } from '@/ui/Row';
import { StorageMeter } from './StorageMeter';

type Props = {
  /**
   * With null, `StorageMeter` draws an empty box of the same minimum height.
   */
  storage: LibraryStorage | null;
  choices: LibraryChoices;
  onChange: (change: Partial<LibraryChoices>) => void;
};

/** Shows how full the storage is, with menus for the sort order and the origin of images. */
export function LibraryMetaRow({ storage, choices, onChange }: Props) {
  const { sort, sortOptions, originOptions } = useCopy(getLibraryCopy);
  const hasOrigin = offersOrigin(choices.scope, choices.type);
  // The hook has to stay on the left of `||`. On the right it would be skipped whenever
  // `hasOrigin` is true, and React needs the same hooks in each render.
  const isStacked = useIsCompact() || hasOrigin;
  return (
    <Row gap={isStacked ? 4 : 16} stacked={isStacked}>
      <View style={!isStacked && styles.meter}>
        <StorageMeter storage={storage} />
      </View>
      {choices.type === 'artifact' ? null : (
        <Row gap={8} style={styles.choices}>
          {hasOrigin ? (
            <Choice
              icon={ImageIcon}
              values={GALLERY_ORIGINS}
              labels={originOptions}
              value={choices.origin}
              onChoose={(origin) => onChange({ origin })}
            />
          ) : null}
          <Choice
            icon={ArrowUpDown}
            name={sort}
            values={GALLERY_SORTS}
            labels={sortOptions}
            value={choices.sort}
            onChoose={(sort) => onChange({ sort })}
          />
        </Row>
      )}
    </Row>
  );
}

/**
 * `Value` ties the props together: `labels` must have a text for each value, and `onChoose` gets
 * the exact union instead of any string.
 */
type ChoiceProps<Value extends string> = {
  icon: IconSource;
  /** For screen readers. */
  name?: string;
  values: readonly Value[];
  labels: Record<Value, string>;
  value: Value;
  onChoose: (value: Value) => void;
};

/**
 * The component keeps no choice of its own, so the label changes only when the parent passes a new
 * `value`. If the dropdown returns something that isn't in `values`, the current value is reported
 * again, which changes nothing. With a `name`, screen readers hear it before the chosen label,
 * separated by a colon; the origin menu has none, so its label stands alone.
 */
function Choice<Value extends string>({ icon, name, values, labels, value, onChoose }: ChoiceProps<Value>) {
  const { colors } = useTheme();
  const reading = useReadingDirection();
  return (
    <InlineDropdown
      options={values.map((option) => ({ value: option, label: labels[option] }))}
      selectedValue={value}
      accessibilityLabel={name ? `${name}: ${labels[value]}` : labels[value]}
      onSelect={(chosen) => onChoose(asOneOf(values, chosen) ?? value)}
      triggerStyle={[
        styles.trigger,
        reading.row,
        { backgroundColor: colors.inputSurface, borderColor: colors.border },
      ]}
    >
      <Icon source={icon} size={14} color="mutedForeground" />
      <Text size={13} weight="medium" numberOfLines={1}>
        {labels[value]}
      </Text>
    </InlineDropdown>
  );
}

/**
 * `meter` is applied only when meter and menus are side by side, where `flex: 1` gives the meter
 * the width that the menus leave. `flexWrap` moves a menu to the next line when both don't fit.
 */
const styles = StyleSheet.create({
  meter: { flex: 1 },
  choices: { flexWrap: 'wrap', justifyContent: 'flex-end', paddingVertical: 4 },
  trigger: {
    minHeight: 36,
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
