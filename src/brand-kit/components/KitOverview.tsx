/*
 * Summarises a brand kit on one page: name, logo and colours on top, then a row for each section,
 * then deletion. Everything shown is derived from `kit` on each render, and no state is kept here.
 * Presses go out through `onOpen` with the section's name, or through `actions` for the image
 * setting and deletion. Each summary has a fallback text, so a kit with empty sections still gets
 * complete rows.
 */
import ImageIcon from 'lucide-react-native/icons/image';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import Palette from 'lucide-react-native/icons/palette';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Trash from 'lucide-react-native/icons/trash-2';
import TypeIcon from 'lucide-react-native/icons/type';
import Speaker from 'lucide-react-native/icons/volume-2';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import type { BrandColors, BrandKitRecord } from '@/brand-kit/data/brandKitRecord';
import { LAYOUT_CHOICES } from '@/brand-kit/data/layoutSteps';
import { countColors } from '@/brand-kit/data/sectionEdits';
import { useCopy } from '@/i18n/useCopy';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';
import { RowsCard } from '@/ui/RowsCard';
import { Hint, LogoTile, Swatch } from './fields';
import type { KitActions } from './useKitActions';

/**
 * The names are also the first part of text keys: "colors" needs a text called "colorsTitle". A
 * new section therefore needs that text as well as a row.
 */
export type BrandKitSection = 'identity' | 'logos' | 'colors' | 'typography' | 'voice' | 'layout';

type Props = {
  kit: BrandKitRecord;
  /**
   * Governs the image setting and the delete button. The section rows open either way, so an
   * editor has to handle users who may only read.
   */
  canManage: boolean;
  actions: KitActions;
  onOpen: (section: BrandKitSection) => void;
};

/**
 * The order in which the colours appear, both in the card at the top and in the colours row.
 */
const SWATCHES = ['primary', 'secondary', 'accent', 'bg', 'text'] as const;

/**
 * A colour that isn't set still gets a Swatch, with an undefined colour, so the positions keep
 * their meaning.
 */
const BrandKitSwatches = ({ colors, size }: { colors: BrandColors; size: number }) => (
  <Row gap={4}>
    {SWATCHES.map((key) => (
      <Swatch key={key} color={colors[key]} size={size} />
    ))}
  </Row>
);

/** Shows a brand kit, with a row for each section that opens its editor. */
export function KitOverview({ kit, canManage, actions, onOpen }: Props) {
  const { text } = useCopy(getBrandKitScreenCopy);
  const { editorText } = useCopy(getBrandKitCopy);
  // With large text, the logo and the name are stacked instead of side by side.
  const isLarge = useLargeText();

  // Zero is falsy, so a kit without colours shows the "noColors" text rather than a count of 0.
  const colorCount = countColors(kit.colors);
  // Undefined without a tone list and 0 with an empty one; both lead to the "noTone" text.
  const toneCount = kit.voice.tone?.length;
  // Drops a family that isn't set, so no stray separator appears. Heading "Inter" without a body
  // font gives "Inter"; with neither, the joined text is empty and the row shows its general
  // summary.
  const families = [kit.typography.heading?.family, kit.typography.body?.family].filter(Boolean);
  // Gives one label for each layout choice. A value that is unset or matches no step gets the
  // default label, so this row needs no fallback text of its own.
  const layout = LAYOUT_CHOICES.map(({ field, steps, defaultLabel }) =>
    editorText(steps.find(({ value }) => value === kit.layout[field])?.label ?? defaultLabel),
  );

  // The subtitle is cut after two lines on screen, while the accessibility hint gets it in full.
  // `below` is for extra content, such as the swatches of the colours row.
  const row = (section: BrandKitSection, icon: typeof Palette, subtitle: string, below?: ReactNode) => {
    const title = editorText(`${section}Title`);
    return (
      <ListRow
        chevron
        icon={icon}
        label={title}
        description={subtitle}
        descriptionProps={{ numberOfLines: 2 }}
        accessibilityLabel={title}
        accessibilityHint={subtitle}
        below={below}
        onPress={() => onOpen(section)}
      />
    );
  };

  // The logo count skips empty slots: an `assets` record with five keys, two of them null, counts
  // as 3.
  return (
    <>
      <Card>
        <Row gap={14} stacked={isLarge}>
          <LogoTile uri={kit.assets.logo_primary?.publicUrl} label={text('primaryLogo')} icon={ImageIcon} />
          <View style={{ flexShrink: 1, gap: 6 }}>
            <Text size={18} weight="semiBold" align="start">
              {kit.name}
            </Text>
            {kit.description ? <Hint>{kit.description}</Hint> : null}
            <BrandKitSwatches colors={kit.colors} size={22} />
          </View>
        </Row>
        <Divider />
        <ListRow
          label={editorText('applyMedia')}
          description={text('overviewApplyHelp')}
          disabled={!canManage || actions.isSaving}
          toggle={{
            value: kit.apply_to_images,
            // The switch takes its value from the kit and is disabled while a save is running, so
            // a second change can't overtake the first.
            onValueChange: (applies) => actions.setAppliesToImages(applies),
          }}
          style={{ paddingHorizontal: 0 }}
        />
      </Card>
      <RowsCard
        rows={[
          row('identity', Sparkles, kit.description || text('identitySummary')),
          row(
            'logos',
            ImageIcon,
            text('slotsFilled', { count: Object.values(kit.assets).filter(Boolean).length }),
          ),
          row(
            'colors',
            Palette,
            colorCount ? text('colorsConfigured', { count: colorCount }) : text('noColors'),
            <BrandKitSwatches colors={kit.colors} size={14} />,
          ),
          row('typography', TypeIcon, families.join(' · ') || text('typographySummary')),
          row('voice', Speaker, toneCount ? text('toneTraits', { count: toneCount }) : text('noTone')),
          row('layout', LayoutGrid, layout.join(' · ')),
        ]}
      />
      {canManage ? (
        <Button
          variant="outline"
          color="destructive"
          icon={Trash}
          label={text('deleteBrandKit')}
          busy={actions.isDeleting}
          onPress={actions.askToDelete}
        />
      ) : null}
    </>
  );
}
