/*
 * Renders the introduction of a context's public page, from cover and title down to description
 * and tags. It keeps no state: what appears follows from the context, and optional parts such as
 * the cover, tagline or author are left out together with their spacing when they are empty.
 * Labels come from two sets of copy, the one for context details and the one for marketplace
 * cards.
 */
import Download from 'lucide-react-native/icons/download';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import FileText from 'lucide-react-native/icons/file-text';
import Library from 'lucide-react-native/icons/library';
import { StyleSheet, View } from 'react-native';
import type { ContextDetail } from '@/contexts/data/communityContext';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { CardAuthor, CardCover, CardMeta } from '@/marketplace/components/CardParts';
import { getMarketplaceCardCategoryLabel, getMarketplaceCardCopy } from '@/marketplace/data/cardCopy';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';

export function ContextSummary({ context }: { context: ContextDetail }) {
  const { text, category } = useCopy(getContextDetailCopy);
  // `context` is renamed because the prop of that name is already in scope. `format` writes the
  // counts as text for the user's language.
  const { context: cardCopy, format } = useCopy(getMarketplaceCardCopy);
  const { locale } = useLocalization();
  const isCompact = useIsCompact();
  // `can_view_sources` decides two things together: whether the number of documents is shown, and
  // whether the last fact is the open eye with "openSource" or the crossed-out eye with "ragOnly".
  const { id, author, cover_image_url, document_count, can_view_sources, tags } = context;

  // A context without a category is labelled as 'general'. An author without a display name
  // appears under the username, and without either as anonymous. Tags are joined into one text, so
  // ['tax', 'law'] becomes "#tax  #law".
  return (
    <View style={styles.summary}>
      {cover_image_url ? (
        <CardCover
          wide
          id={id}
          uri={cover_image_url}
          style={styles.cover}
          fallback={<Icon source={Library} size={36} color="mutedForeground" />}
        />
      ) : null}
      <View style={styles.texts}>
        <Text size={13} weight="semiBold" color="primary" align="start">
          {getMarketplaceCardCategoryLabel(locale, context.category ?? 'general', category('general'))}
        </Text>
        <Text role="heading" size={32} weight="serif" align="start">
          {context.name}
        </Text>
        {context.tagline ? (
          <Text color="mutedForeground" align="start">
            {context.tagline}
          </Text>
        ) : null}
      </View>
      <Row gap={isCompact ? 6 : 16} stacked={isCompact}>
        {can_view_sources ? (
          <CardMeta icon={FileText} label={cardCopy.documentCount(format.number(document_count))} />
        ) : null}
        <CardMeta icon={Download} label={format.number(context.equip_count)} />
        <CardMeta
          icon={can_view_sources ? Eye : EyeOff}
          label={text(can_view_sources ? 'public.openSource' : 'public.ragOnly')}
        />
      </Row>
      {author ? (
        <CardAuthor
          name={author.display_name ?? author.username ?? text('public.anonymous')}
          avatar={author.avatar_url}
        />
      ) : null}
      {context.description ? (
        <View style={styles.texts}>
          <Text role="heading" size={17} weight="semiBold" align="start">
            {text('public.about')}
          </Text>
          <Text lineHeight={22} align="start">
            {context.description}
          </Text>
        </View>
      ) : null}
      {tags.length > 0 ? (
        <Text size={13} color="mutedForeground" align="start">
          {tags.map((tag) => `#${tag}`).join('  ')}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * `texts` serves both the title block and the description block, so a change to its gap affects
 * both.
 */
const styles = StyleSheet.create({ cover: { borderRadius: 16 }, summary: { gap: 16 }, texts: { gap: 4 } });
