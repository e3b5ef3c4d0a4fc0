/*
 * Renders the controls for publishing an artifact: visibility, category, tags and the chat's
 * knowledge. The components hold no state of their own. They read the store in `publishing.state`
 * and send changes back through the methods of `publishing`, after which the store renders them
 * anew. Controls that belong to one page must therefore get the same `publishing` object.
 * Visibility and category are locked during publishing and updates, while tags and knowledge don't
 * look at running updates.
 */
import Database from 'lucide-react-native/icons/database';
import Globe from 'lucide-react-native/icons/globe';
import Link from 'lucide-react-native/icons/link';
import Lock from 'lucide-react-native/icons/lock';
import Tag from 'lucide-react-native/icons/tag';
import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';
import { getArtifactShareCopy } from '@/sharing/artifactShare.copy';
import {
  ARTIFACT_CATEGORIES,
  ARTIFACT_CATEGORY_KEYS,
  type ArtifactCategory,
} from '@/sharing/data/artifactCategories';
import { MAX_TAG_LENGTH, MAX_TAGS, normalizeArtifactTag, type Publishing } from '@/sharing/data/publishing';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow, type ListRowProps } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { TextInput } from '@/ui/controls/TextInput';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';
import { ShareSection } from './ShareSection';

type Props = { publishing: Publishing };

/**
 * The order here is the order on the screen. `as const` keeps `value` and `meaning` as literal
 * types, without which `copy[value]` and `copy[meaning]` would not type-check.
 */
const VISIBILITIES = [
  { value: 'unlisted', icon: Link, meaning: 'anyoneWithLink' },
  { value: 'public', icon: Globe, meaning: 'discoverableByEveryone' },
  { value: 'private', icon: Lock, meaning: 'onlyYou' },
] as const;

/**
 * Updates are counted because they may overlap. If two are running and one ends, the count is 1
 * and the choices stay locked until the other ends too.
 */
const useIsLocked = ({ state }: Publishing) =>
  useStore(state, ({ isPublishing, runningUpdates }) => isPublishing || runningUpdates > 0);

/**
 * One option, drawn as a bordered card. The row's props are spread first, so the haptic, the
 * opacity and the style set here win over any that a caller passes.
 */
function ChoiceCard(row: ListRowProps) {
  const { colors } = useTheme();
  const surface = row.selected
    ? { backgroundColor: colors.accentSoft, borderColor: colors.primary }
    : { backgroundColor: colors.card, borderColor: colors.border };
  return <ListRow {...row} haptic="selection" disabledOpacity={0.7} style={[styles.card, surface]} />;
}

/**
 * Offers the visibilities as radio buttons. The note below them depends on
 * `earlierPagesLimitedTo`: `private` says that earlier links are closed, another non-empty value
 * says that earlier pages are unlisted, and an empty one shows no note.
 */
export function VisibilityChoice({ publishing }: Props) {
  const copy = useCopy(getArtifactShareCopy);
  const { visibility, earlierPagesLimitedTo } = useStore(publishing.state);
  const isLocked = useIsLocked(publishing);
  return (
    <ShareSection role="radiogroup" title={copy.visibility}>
      {VISIBILITIES.map(({ value, icon, meaning }) => (
        <ChoiceCard
          key={value}
          icon={icon}
          label={copy[value]}
          description={copy[meaning]}
          selected={value === visibility}
          disabled={isLocked}
          onPress={() => publishing.choose('visibility', value)}
        />
      ))}
      {earlierPagesLimitedTo ? (
        <Text role="status" size={13} align="start">
          {earlierPagesLimitedTo === 'private' ? copy.earlierLinksClosed : copy.earlierPagesUnlisted}
        </Text>
      ) : null}
    </ShareSection>
  );
}

/**
 * Offers the categories as radio chips in a grid. `suggested` is merely shown as selected: nothing
 * here writes it to the store unless the user presses its chip.
 */
export function CategoryChoice({ publishing, suggested }: Props & { suggested: ArtifactCategory }) {
  const copy = useCopy(getArtifactShareCopy);
  const labels = useCopy(getArtifactCategoryLabels);
  // The user's own choice comes first, then the category of the published page, then the
  // suggestion. With no choice yet, a page in `tools` and the suggestion `games`, the chip for
  // `tools` is selected.
  const chosen = useStore(publishing.state, ({ category, link }) => category ?? link?.category ?? suggested);
  const isLocked = useIsLocked(publishing);
  // Two chips of 48.8% take 97.6% of a line, and `space-between` turns the remaining 2.4% into the
  // gap. With large text a chip gets the whole line, so its label has room.
  const width = useLargeText() ? '100%' : '48.8%';
  return (
    <ShareSection role="radiogroup" title={copy.category}>
      <Row style={styles.grid}>
        {ARTIFACT_CATEGORY_KEYS.map((key) => (
          <Chip
            key={key}
            role="radio"
            pill={false}
            icon={<Text aria-hidden>{ARTIFACT_CATEGORIES[key].icon}</Text>}
            label={labels[key]}
            selected={key === chosen}
            disabled={isLocked}
            disabledOpacity={0.7}
            haptic="selection"
            onPress={() => publishing.choose('category', key)}
            style={[styles.chip, { width }]}
          />
        ))}
      </Row>
    </ShareSection>
  );
}

/**
 * Edits the tags as removable chips followed by a text field. The tag's text is its React key, so
 * `tags` must not contain duplicates. The field's handlers are passed without their object, so
 * `typeTag` and `addTag` must work without `this`.
 */
export function TagEditor({ publishing }: Props) {
  const { colors } = useTheme();
  const copy = useCopy(getArtifactShareCopy);
  // The unfinished text is in the store too, which lets `addTag` read it without an argument. It
  // runs on submit and on blur, so leaving the field also adds the tag, and one entry may cause
  // two calls. At `MAX_TAGS` the field can't be edited until a tag is removed. The length warning
  // measures the normalized text, not the raw input.
  const { tags, tagInput, isPublishing } = useStore(publishing.state);
  return (
    <ShareSection title={copy.tags}>
      <Row
        gap={6}
        style={[styles.tags, { backgroundColor: colors.inputSurface, borderColor: colors.border }]}
      >
        {tags.map((tag) => (
          <Row key={tag} gap={4} style={[styles.tag, { backgroundColor: colors.accentSoft }]}>
            <Icon source={Tag} size={12} color="primary" />
            <Text size={13} weight="medium" numberOfLines={1} style={styles.shrinks}>
              {tag}
            </Text>
            <IconButton
              removesItem
              icon={X}
              size={24}
              iconSize={13}
              label={copy.removeTag(tag)}
              disabled={isPublishing}
              onPress={() => publishing.removeTag(tag)}
            />
          </Row>
        ))}
        <TextInput
          value={tagInput}
          placeholder={copy.addTag}
          editable={tags.length < MAX_TAGS && !isPublishing}
          autoCapitalize="none"
          returnKeyType="done"
          onChangeText={publishing.typeTag}
          onSubmitEditing={publishing.addTag}
          onBlur={publishing.addTag}
          style={styles.input}
        />
      </Row>
      <TooLongWarning text={normalizeArtifactTag(tagInput)} limit={MAX_TAG_LENGTH} />
    </ShareSection>
  );
}

/** Whether the page's visitors can use the chat's contexts and meetings. */
export function KnowledgeChoice({ publishing, description }: Props & { description: string }) {
  const { attachKnowledge } = useCopy(getArtifactShareCopy);
  // `link` is null as long as there is no published page. Any other value disables the checkbox,
  // which still shows the stored choice.
  const { attachesKnowledge, isPublishing, link } = useStore(publishing.state);
  return (
    <ChoiceCard
      role="checkbox"
      icon={Database}
      label={attachKnowledge}
      description={description}
      selected={attachesKnowledge}
      // The service accepts this choice only when publishing, and the knowledge then stays attached.
      disabled={isPublishing || link !== null}
      onPress={publishing.toggleKnowledge}
    />
  );
}

/**
 * A tag is at most as wide as its line, and `shrinks` lets its text give way, so the remove button
 * stays visible. The input asks for 110 and grows: if less is left beside the tags, it wraps to a
 * line of its own.
 */
const styles = StyleSheet.create({
  card: { borderWidth: 1 },
  grid: { flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8 },
  chip: { minHeight: 44, justifyContent: 'flex-start', paddingHorizontal: 10 },
  tags: { flexWrap: 'wrap', padding: 8, borderWidth: 1, borderRadius: 14 },
  tag: { maxWidth: '100%', minHeight: 30, paddingHorizontal: 8, borderRadius: 999 },
  shrinks: { flexShrink: 1 },
  input: { flexGrow: 1, flexBasis: 110, minWidth: 0, minHeight: 32, paddingHorizontal: 4 },
});
