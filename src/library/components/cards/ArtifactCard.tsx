/*
 * Draws a published artifact as a grid card, with a tinted area for its type above the title,
 * category, author and views. The card has no state of its own: everything is derived from
 * `artifact` during render, with fallbacks for an unknown type, an empty title, a missing category
 * and a nameless author. A press passes the artifact's token to the parent, which decides what
 * happens next.
 */
import Eye from 'lucide-react-native/icons/eye';
import Star from 'lucide-react-native/icons/star';
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import type { PublishedArtifact } from '@/library/data/publishedArtifacts';
import { getGalleryCopy } from '@/library/gallery.copy';
import { getMarketplaceCardCategoryLabel, getMarketplaceCardCopy } from '@/marketplace/data/cardCopy';
import { lookUp } from '@/services/parse';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { GridCard, TwoLineTitle } from './GridCard';

/**
 * `code` is also the glyph for types that have no entry, so it can't be removed. An artifact of
 * type "svg" shows "SVG", while an unlisted type such as "rust" shows "{ }" with "RUST" below it.
 */
export const ARTIFACT_TYPE_GLYPHS = {
  html: '</>',
  react: '⚛',
  javascript: 'JS',
  python: 'PY',
  mermaid: '📐',
  svg: 'SVG',
  markdown: 'MD',
  code: '{ }',
};

/**
 * Used for the star and the text alike. It is a fixed colour, not one from the theme, so a change
 * to `colors.warning` behind it has to keep enough contrast with this dark tone.
 */
const BADGE_INK = '#111827';

export function ArtifactCard({
  artifact,
  onPress,
}: {
  artifact: PublishedArtifact;
  /**
   * Gets the token instead of the whole artifact, so one callback can serve all cards of a grid.
   */
  onPress: (token: string) => void;
}) {
  const { token, title, type, category, author, viewCount, featured } = artifact;
  const { colors } = useTheme();
  const { locale } = useLocalization();
  const { common, format } = useCopy(getMarketplaceCardCopy);
  // Stands in twice: as the card's name for screen readers when the title is empty, and as the
  // text below the title when there is no category.
  const artifactLabel = useCopy(getGalleryCopy).asset.artifact;
  // On the web, the ids of all SVGs share one page. With a fixed id, the cards would refer to the
  // first card's gradient and lose their fill if that card were removed.
  const gradientId = useId();

  // The name for screen readers uses `||`, so that an empty title is replaced too. The author's
  // name uses `??` and moves on only at null or undefined: without a `displayName`, an author with
  // the username "mia" appears as "mia", and one with neither as the text for anonymous authors.
  return (
    <GridCard accessibilityLabel={title || artifactLabel} onPress={() => onPress(token)}>
      <View style={styles.media}>
        <View style={StyleSheet.absoluteFill}>
          <Svg width="100%" height="100%">
            <Defs>
              <LinearGradient id={gradientId} x1="0" y1="0" x2="1" y2="1">
                <Stop offset={0} stopColor={colors.primary} stopOpacity={0.28} />
                <Stop offset={0.5} stopColor={colors.primary} stopOpacity={0.08} />
                {/* Fades to transparent. A gradient to the card's own colour would show a dark band in between. */}
                <Stop offset={1} stopColor={colors.primary} stopOpacity={0} />
              </LinearGradient>
            </Defs>
            <Rect width="100%" height="100%" fill={`url(#${gradientId})`} />
          </Svg>
        </View>
        <View style={[styles.tile, { backgroundColor: withAlpha(colors.background, 0.55) }]}>
          <Text size={18} weight="bold" scaled={false}>
            {lookUp(ARTIFACT_TYPE_GLYPHS, type) ?? ARTIFACT_TYPE_GLYPHS.code}
          </Text>
        </View>
        <Text size={11} color="mutedForeground" numberOfLines={1} style={styles.type}>
          {type.toUpperCase()}
        </Text>
        {featured ? (
          <Row gap={3} style={[styles.badge, { backgroundColor: colors.warning }]}>
            <Star size={10} color={BADGE_INK} fill={BADGE_INK} />
            <Text size={10} weight="bold" color={BADGE_INK}>
              {common.featured.toUpperCase()}
            </Text>
          </Row>
        ) : null}
      </View>
      <View style={styles.texts}>
        <TwoLineTitle size={15} weight="bold">
          {title}
        </TwoLineTitle>
        <Text size={12} color="mutedForeground" align="start" numberOfLines={1}>
          {category ? getMarketplaceCardCategoryLabel(locale, category) : artifactLabel}
        </Text>
        <Row gap={5} style={styles.footer}>
          <Avatar uri={author.avatarUrl} size={18} fill="muted" color="mutedForeground" />
          <Text size={11} color="mutedForeground" align="start" numberOfLines={1} style={styles.author}>
            {author.displayName ?? author.username ?? common.anonymous}
          </Text>
          <Icon source={Eye} size={12} color="mutedForeground" />
          <Text size={11} color="mutedForeground">
            {format.compactNumber(viewCount)}
          </Text>
        </Row>
      </View>
    </GridCard>
  );
}

/**
 * The badge is positioned absolutely, so the glyph and type stay centred whether or not an
 * artifact is featured. The tile has a fixed size, and a glyph that grew with the user's text size
 * could outgrow it, hence `scaled={false}` above. `author` takes the free width of the footer, so
 * a long name is cut off and the view count stays at the end.
 */
const styles = StyleSheet.create({
  media: { height: 136, alignItems: 'center', justifyContent: 'center', gap: 8 },
  tile: { width: 56, height: 56, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  type: { letterSpacing: 0.8 },
  badge: {
    position: 'absolute',
    top: 10,
    right: 10,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 999,
  },
  texts: { gap: 2, padding: 12 },
  footer: { marginTop: 6 },
  author: { flex: 1 },
});
