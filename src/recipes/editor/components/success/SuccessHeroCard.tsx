/*
 * Previews a saved recipe as a cover banner with a details card pulled up over its lower edge. The
 * texts, tags and colour come from the saved fields, while the cover is fetched separately by
 * recipe id, so the card is complete before a picture exists. Whether an earlier record was passed
 * in decides the "updated" or "created" label, the source of the tagline and how the cover is
 * requested.
 */
import Check from 'lucide-react-native/icons/check';
import Hash from 'lucide-react-native/icons/hash';
import TagIcon from 'lucide-react-native/icons/tag';
import Zap from 'lucide-react-native/icons/zap';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ProtectedImage } from '@/media/components/ProtectedImage';
import { VISIBILITY_ICONS } from '@/recipes/components/visibilityIcons';
import { resolveRecipeColor } from '@/recipes/data/recipeColors';
import { getRecipeIcon } from '@/recipes/data/recipeIcon';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { runsAsAgent } from '@/recipes/editor/data/recipeDraft';
import type { SavedRecipe } from '@/recipes/editor/stores/editorState';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { SkeletonBox } from '@/ui/SkeletonBox';
import { Tag } from '@/ui/Tag';
import { EmojiTile, layout, Note } from '../editorParts';
import { useCover } from './useCover';

/**
 * Also the height of the skeleton, which has to cover the whole banner while a cover is pending.
 */
const BANNER_HEIGHT = 180;
/**
 * Used twice: the card moves up by 28, and the banner's bottom padding of 28 + 8 keeps the lower
 * pills 8 above the card. Changing one without the other would let the card cover the pills.
 */
const OVERLAP = 28;
/**
 * With five tags, three are shown, followed by "+2". Variables are summed up in one separate tag
 * that does not count towards this limit.
 */
const SHOWN_TAGS = 3;
const WHITE = '#ffffff';

/** Shows a saved recipe with its cover. `edited` is undefined for a new one. */
export function SuccessHeroCard({
  saved: { id, fields },
  edited,
}: {
  saved: SavedRecipe;
  edited?: RecipeRecord;
}) {
  const { text, category, counted, formatNumber } = useEditorTexts();
  const { colors } = useTheme();
  const { tags, variables, visibility } = fields;
  // One resolved colour tints both the banner, which shows through while there is no picture, and
  // the emoji tile.
  const color = resolveRecipeColor(fields.color, colors.primary);
  // The tagline can come only from the earlier record, as a new recipe has none. An empty tagline
  // counts as missing because of ||, so the trimmed description takes over; if that is empty too,
  // the line is left out.
  const tagline = edited?.marketing_tagline || fields.description.trim();

  // The cover is the banner's first child, so the pills are drawn over it. In the lower row, the
  // empty filling view keeps the visibility pill on the right even when there is no agent pill.
  return (
    <View>
      <View style={[styles.banner, { backgroundColor: withAlpha(color, 0.35) }]}>
        <Cover recipeId={id} isNew={!edited} />
        <Row style={styles.top}>
          <Pill fill={colors.card} label={text(edited ? 'editor.updated' : 'success.created')}>
            <View style={[layout.centred, styles.tick]}>
              <Icon source={Check} size={10} color={WHITE} />
            </View>
          </Pill>
        </Row>
        <Row>
          {runsAsAgent(fields) && (
            <Pill fill="#a855f7" color={WHITE} label={text('editor.agent')}>
              <Icon source={Zap} size={10} color={WHITE} />
            </Pill>
          )}
          <View style={layout.fill} />
          <Pill fill={withAlpha(colors.card, 0.92)} label={text(`visibility.${visibility}`)}>
            <Icon source={VISIBILITY_ICONS[visibility].icon} size={9} color="foreground" />
          </Pill>
        </Row>
      </View>
      <Card style={styles.card}>
        <Row gap={12}>
          <EmojiTile emoji={getRecipeIcon(fields.icon)} color={color} size={48} alpha={0.12} />
          <View style={[layout.fill, layout.tight]}>
            <Text size={17} weight="bold" align="start" numberOfLines={2}>
              {fields.title.trim()}
            </Text>
            <Note size={12}>{category(fields.category)}</Note>
          </View>
        </Row>
        {tagline ? <Note numberOfLines={2}>{tagline}</Note> : null}
        {variables.length + tags.length > 0 && (
          <Row gap={6} style={layout.wrap}>
            {variables.length > 0 && (
              <Tag icon={Hash} label={counted('success.variables', variables.length)} />
            )}
            {tags.slice(0, SHOWN_TAGS).map((tag) => (
              <Tag key={tag} icon={TagIcon} label={tag} />
            ))}
            {tags.length > SHOWN_TAGS && <Tag label={`+${formatNumber(tags.length - SHOWN_TAGS)}`} />}
          </Row>
        )}
      </Card>
    </View>
  );
}

/**
 * Returns a fragment, so its layers become direct children of the banner and fill it. Being
 * absolutely positioned, they take no part in the spacing of the two pill rows. The order matters:
 * the picture, then the scrim that darkens it, then the pending state on top.
 */
function Cover({ recipeId, isNew }: { recipeId: string; isNew: boolean }) {
  const label = useEditorTexts().text('components.generatingCover');
  // The two values are checked independently, so a picture that is already there stays visible,
  // dimmed, beneath the pending state.
  const { coverUrl, coverPending } = useCover(recipeId, isNew);
  return (
    <>
      {coverUrl ? <ProtectedImage uri={coverUrl} fit="cover" style={StyleSheet.absoluteFill} /> : null}
      <View style={styles.scrim} />
      {coverPending && (
        <View style={[layout.centred, styles.pendingCover]}>
          <SkeletonBox height={BANNER_HEIGHT} borderRadius={0} style={styles.shimmer} />
          <ActivityIndicator size="large" color={WHITE} />
          <Note role="status" weight="medium" color={WHITE}>
            {label}
          </Note>
        </View>
      )}
    </>
  );
}

type PillProps = { label: string; fill: string; color?: string; children: ReactNode };

/**
 * The children are the icon and come before the label. Without a colour, the label keeps the
 * default of Text, which suits the pills filled with the card colour.
 */
const Pill = ({ label, fill, color, children }: PillProps) => (
  <Row gap={5} style={[styles.pill, { backgroundColor: fill }]}>
    {children}
    <Text size={11} weight="semiBold" color={color}>
      {label}
    </Text>
  </Row>
);

/**
 * The banner spreads its two rows to the top and bottom edges and clips the cover to its rounded
 * corners. The shimmer is positioned absolutely so that the spinner and its label are centred over
 * it rather than placed below it.
 */
const styles = StyleSheet.create({
  banner: {
    height: BANNER_HEIGHT,
    justifyContent: 'space-between',
    padding: 12,
    paddingBottom: OVERLAP + 8,
    borderRadius: 20,
    overflow: 'hidden',
  },
  top: { justifyContent: 'center' },
  scrim: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.18)' },
  pendingCover: { ...StyleSheet.absoluteFill, gap: 8, backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  shimmer: { position: 'absolute', backgroundColor: 'transparent' },
  pill: { paddingHorizontal: 9, paddingVertical: 4, borderRadius: 999 },
  tick: { width: 14, height: 14, borderRadius: 7, backgroundColor: '#22c55e' },
  card: { marginTop: -OVERLAP, marginHorizontal: 12 },
});
