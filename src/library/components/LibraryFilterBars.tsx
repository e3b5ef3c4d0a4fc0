/*
 * Draws the library's two rows of tabs and reports presses to the parent, which owns the choices.
 * The upper row sets the scope, and `scopedLibraryTypeTabs` derives the tabs of the lower row from
 * it. Both rows are built from `FilterTab`, which gives selected and unselected tabs their look.
 */
import CloudUpload from 'lucide-react-native/icons/cloud-upload';
import FileText from 'lucide-react-native/icons/file-text';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import ImageIcon from 'lucide-react-native/icons/image';
import Library from 'lucide-react-native/icons/library';
import Music from 'lucide-react-native/icons/music';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Video from 'lucide-react-native/icons/video';
import { StyleSheet } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { LIBRARY_SCOPES, type LibraryChoices, scopedLibraryTypeTabs } from '@/library/data/libraryFilters';
import { getGalleryCopy } from '@/library/gallery.copy';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { Row } from '@/ui/Row';
import { SideScroll } from '@/ui/SideScroll';

/**
 * `LibraryEmptyState` takes its icon from here too, so a new type of tab needs an entry for both
 * places. `all` and `image` share one icon.
 */
export const TYPE_ICONS = {
  all: ImageIcon,
  image: ImageIcon,
  video: Video,
  audio: Music,
  file: FileText,
  artifact: FolderOpen,
};
const SCOPE_ICONS = { output: Sparkles, input: CloudUpload, all: Library };

/**
 * `onChange` gets only the field that was pressed, such as `{ scope: 'input' }`, so the parent has
 * to merge it into the current choices. A change of scope is sent without a type, which leaves it
 * to the parent to decide what happens to a type the new scope doesn't offer.
 */
type Props = { choices: LibraryChoices; onChange: (change: Partial<LibraryChoices>) => void };

/** Two rows of tabs: for generated or uploaded files, and for their type. */
export function LibraryFilterBars({ choices, onChange }: Props) {
  const { colors } = useTheme();
  const { tabs, origin } = useCopy(getGalleryCopy);
  const ui = useIosUiCopy(libraryProjectTexts);
  // Despite its name, `tabs.artifact` is the text "Assets".
  const scopeLabels = { output: tabs.artifact, input: origin.uploaded, all: tabs.all };
  // The order matters: `artifact` comes after the spread and so replaces the text from `tabs`.
  // Otherwise this tab would also be called "Assets", like the scope tab above it.
  const typeLabels = { ...tabs, artifact: ui('Projects') };

  return (
    <>
      <SideScroll inset={16}>
        <Row
          role="tablist"
          style={[styles.group, { backgroundColor: colors.inputSurface, borderColor: colors.border }]}
        >
          {LIBRARY_SCOPES.map((scope) => (
            <FilterTab
              key={scope}
              icon={SCOPE_ICONS[scope]}
              label={scopeLabels[scope]}
              selected={scope === choices.scope}
              fill={scope === choices.scope ? 'accentSoft' : 'transparent'}
              onPress={() => onChange({ scope })}
            />
          ))}
        </Row>
      </SideScroll>
      <SideScroll inset={16}>
        <Row role="tablist" gap={2}>
          {scopedLibraryTypeTabs(choices.scope).map((type) => (
            <FilterTab
              key={type}
              icon={TYPE_ICONS[type]}
              label={typeLabels[type]}
              selected={type === choices.type}
              fill={type === choices.type ? 'inputSurface' : 'transparent'}
              onPress={() => onChange({ type })}
              style={[
                styles.type,
                { borderBottomColor: type === choices.type ? colors.primary : 'transparent' },
              ]}
            />
          ))}
        </Row>
      </SideScroll>
    </>
  );
}

/**
 * `style` is taken out so that it can be added after the shared tab style and override it. The
 * other props are spread first, so the fixed ones below win over whatever a caller passes.
 * `selected` reaches the button and also sets the colour and weight of the text.
 */
const FilterTab = ({ style, ...tab }: ButtonProps) => (
  <Button
    {...tab}
    role="tab"
    size="small"
    numberOfLines={1}
    color={tab.selected ? 'foreground' : 'mutedForeground'}
    weight={tab.selected ? 'semiBold' : 'regular'}
    style={[styles.tab, style]}
  />
);

/**
 * Each type tab has the bottom border, which is merely transparent while the tab isn't selected.
 * If only the selected tab had it, the tabs would change their size by 1.5 on a press. The bottom
 * corners are square to keep that line straight.
 */
const styles = StyleSheet.create({
  group: { padding: 2, borderRadius: 14, borderWidth: StyleSheet.hairlineWidth },
  tab: { minHeight: 44, paddingHorizontal: 12 },
  type: { borderBottomWidth: 1.5, borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
});
