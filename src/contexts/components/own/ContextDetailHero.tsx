/*
 * Draws the heading block of a context: its icon tile, name, creator, a line of facts and a row of
 * badges. Nearly all of it comes straight from the `context` record. The one thing read separately
 * is the user's follow level, so the block can draw at once and add the following badge when that
 * answer arrives. The texts come from three sets of copy, and both the number and the date follow
 * the user's locale.
 */
import { StyleSheet, View } from 'react-native';
import { ContextIconTile } from '@/contexts/components/ContextIconTile';
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import { useContextFollowLevel } from '@/contexts/data/collaboration';
import { joinFacts } from '@/contexts/data/contextDetailCopy';
import type { ContextRecord } from '@/contexts/data/contextRecord';
import { getOwnContextCopy } from '@/contexts/ownContext.copy';
import { formatLocaleDate } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { lookUp } from '@/services/parse';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';

/** The top of a context's workspace. */
export function ContextDetailHero({ context }: { context: ContextRecord }) {
  const copy = useCopy(getOwnContextCopy);
  const { documentCount } = useCopy(getContextSelectorCopy);
  const ui = useIosUiCopy(contextScreenTexts);
  const { intlLocale, formatNumber } = useLocalization();
  // Until the level is read, and if it can't be read, it counts as 'none', so no following badge
  // shows. Any other level shows one, and 'important' gets the longer label.
  const { data: level = 'none' } = useContextFollowLevel(context.id);
  const { name, creator_username, document_count, visibility } = context;
  // Only the short month and the day are asked for, such as "Mar 5" in English, so the year isn't
  // shown.
  const date = formatLocaleDate(intlLocale, context.updated_at, { month: 'short', day: 'numeric' });

  // A visibility that has no text in the copy falls back to its raw value with a capital first
  // letter, so 'team' would read "Team".
  return (
    <View style={styles.hero}>
      <ContextIconTile icon={context.icon} color={context.color} />
      <Text role="heading" size={28} weight="serif" align="start" numberOfLines={2}>
        {name}
      </Text>
      {creator_username ? (
        <Text
          size={13}
          color="mutedForeground"
          align="start"
          numberOfLines={1}
        >{`@${creator_username}`}</Text>
      ) : null}
      <Text
        align="start"
        size={11}
        weight="medium"
        color="mutedForeground"
        numberOfLines={1}
        style={styles.meta}
      >
        {joinFacts(documentCount(document_count, formatNumber(document_count)), date && copy.updated(date))}
      </Text>
      <Row gap={8} style={styles.badges}>
        {level === 'none' ? null : (
          <Tag
            outlined
            label={ui(level === 'important' ? 'Following · Important' : 'Following')}
            color="primary"
          />
        )}
        <Tag
          outlined
          label={
            lookUp(copy.visibility, visibility) ?? visibility.charAt(0).toUpperCase() + visibility.slice(1)
          }
        />
      </Row>
    </View>
  );
}

/**
 * `meta` turns the facts into capitals for display only; the string itself keeps its case.
 */
const styles = StyleSheet.create({
  hero: { gap: 6, paddingHorizontal: 20, paddingBottom: 8 },
  badges: { flexWrap: 'wrap' },
  meta: { textTransform: 'uppercase', letterSpacing: 0.5 },
});
