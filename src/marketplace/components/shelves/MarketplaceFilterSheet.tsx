/*
 * Renders the filters of the current marketplace tab as a bottom sheet with two views, a list of
 * filters and the options of a single filter. Its only state is the name of the opened filter. The
 * chosen values arrive in `filters` and changes leave through `onChange` and `onReset`, so the
 * parent has to pass updated `filters` back before a new choice shows. Choosing an option or going
 * back returns to the list and leaves the sheet open.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useState } from 'react';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { getLibraryCopy } from '@/library/library.copy';
import type { FilterName, ShownFilters } from '@/marketplace/data/browsing';
import { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { MenuRow } from '@/ui/sheet/MenuRow';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';

type Props = {
  visible: boolean;
  filters: ShownFilters;
  /**
   * `value` is undefined when the user picks the option that stands for all categories.
   */
  onChange: (name: FilterName, value: string | undefined) => void;
  onReset: () => void;
  onClose: () => void;
};

/** Lists the current tab's filters. A press opens a filter's options in the same sheet. */
export function MarketplaceFilterSheet({ visible, filters, onChange, onReset, onClose }: Props) {
  const { t } = useLocalization();
  const { isRtl } = useReadingDirection();
  const copy = useCopy(getMarketplaceMobileCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy);
  // `useCopy` is a hook, so this object has to be built on every render and never behind a
  // condition.
  const titles = { sort: useCopy(getLibraryCopy).sort, type: copy.type, category: copy.category };
  const [paneName, setPaneName] = useState<FilterName | null>(null);
  // The sheet always opens with the list of filters.
  if (!visible && paneName) setPaneName(null);
  // Looked up on each render, so that the options and the selected row follow `filters`. If the
  // tab stops offering the opened filter, nothing is found and the list shows instead.
  const pane = filters.offered.find(({ name }) => name === paneName);

  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      page={pane?.name}
      title={pane ? titles[pane.name] : copy.filters}
    >
      {pane ? (
        <>
          <MenuRow
            label={t('actions.back')}
            icon={<Icon source={isRtl ? ChevronRight : ChevronLeft} size={18} color="mutedForeground" />}
            onPress={() => setPaneName(null)}
          />
          {pane.options.map(({ value, label }) => (
            <MenuRow
              key={value ?? ''}
              label={label}
              selected={value === pane.chosen?.value}
              onPress={() => {
                // An undefined `value` is passed on as it is, and `withFilter` then stores a
                // category of undefined, which means no category.
                onChange(pane.name, value);
                setPaneName(null);
              }}
            />
          ))}
        </>
      ) : (
        <>
          {filters.offered.map(({ name, chosen }) => (
            <ListRow
              key={name}
              chevron
              label={titles[name]}
              description={chosen?.label}
              onPress={() => setPaneName(name)}
            />
          ))}
          <MenuRow label={labels.marketplace.resetFilters} disabled={!filters.areActive} onPress={onReset} />
          <SheetMenuRow
            label={labels.common.done}
            // Every `SheetMenuRow` closes the sheet.
            onPress={() => {}}
          />
        </>
      )}
    </BottomSheet>
  );
}
