/*
 * Lets the author attach up to twelve contexts to a recipe and shows the chosen ones as tags. The
 * user's own and equipped contexts are merged into one list of options, while the recipe stores
 * only ids in bakedContextIds. Options and ids are matched on each render to get the tags, the
 * tick boxes and the warning about private contexts. Pressing a row in the sheet edits the store
 * at once, so closing the sheet neither saves nor discards anything.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useShareLabels } from '@/contexts/components/useShareLabels';
import { CONTEXT_ICON, type ContextRecord } from '@/contexts/data/contextRecord';
import { useEquippedContexts } from '@/contexts/data/equippedContexts';
import { useOwnContexts } from '@/contexts/data/ownContexts';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { ListRow } from '@/ui/controls/ListRow';
import { Pressable } from '@/ui/controls/Pressable';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { TickBox } from '@/ui/controls/TickBox';
import { Divider } from '@/ui/Divider';
import { Notice } from '@/ui/Notice';
import { Row } from '@/ui/Row';
import { SideScroll } from '@/ui/SideScroll';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetList } from '@/ui/sheet/SheetList';
import { Tag } from '@/ui/Tag';
import { type EditorProps, layout, Note } from '../editorParts';

/**
 * Upper limit on the stored ids. It appears in the counter, and ContextRow's disabled state
 * enforces it.
 */
const MAX_CONTEXTS = 12;

type PresetContextOption = ReturnType<typeof toOption>;

const toOption = (context: ContextRecord, isOwn: boolean) => ({
  ...context,
  isOwn,
  icon: context.icon ?? CONTEXT_ICON,
  displayName:
    !isOwn && context.creator_username ? `@${context.creator_username} / ${context.name}` : context.name,
});

function useContextOptions() {
  // A query without data counts as an empty list, so the editor renders while contexts are still
  // loading and fills in when they arrive.
  const ownContexts = useOwnContexts().data ?? [];
  // Contexts of other users that this user has added to their own.
  const equippedContexts = useEquippedContexts().data ?? [];
  // Own contexts come first. An equipped context that the user also owns is dropped in favour of
  // the own entry; otherwise its id would occur twice, giving duplicate list keys and two rows
  // that toggle together.
  return [
    ...ownContexts.map((context) => toOption(context, true)),
    ...equippedContexts
      .filter(({ project_id }) => !ownContexts.some(({ id }) => id === project_id))
      .map(({ project }) => toOption(project, false)),
  ];
}

/** Lets a recipe's author choose the contexts that it always uses. */
export function PresetContexts({ editor }: EditorProps) {
  const { text, formatNumber } = useEditorTexts();
  const ids = useStore(editor.state, ({ fields }) => fields.bakedContextIds);
  // Unlisted counts as published here, since the warning about private contexts applies to both
  // visibilities.
  const isPublished = useStore(editor.state, ({ fields }) =>
    ['public', 'unlisted'].includes(fields.visibility),
  );
  const options = useContextOptions();
  const [isChoosing, setChoosing] = useState(false);
  // Holds just the chosen contexts that are among the options, in option order. An id without a
  // matching option, for example while the lists load, gets no tag but stays in the recipe.
  const chosen = options.filter(({ id }) => ids.includes(id));
  // Names for the warning. It appears only when the recipe is published and at least one chosen
  // context is private.
  const privateNames = chosen.filter(({ visibility }) => visibility === 'private').map(({ name }) => name);
  // Counts the stored ids, not the tags, so three ids read as 3/12 even before their contexts have
  // loaded. The same text describes the sheet.
  const count = `${formatNumber(ids.length)}/${formatNumber(MAX_CONTEXTS)}`;

  // Removes the id if it is present and otherwise appends it, building a new array each time
  // instead of changing the stored one. The limit is not checked here: at twelve ids ContextRow
  // disables the unchosen rows, so a press can then only remove.
  const toggle = (id: string) =>
    editor.edit({ bakedContextIds: ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id] });

  return (
    <View style={layout.stack}>
      <Divider />
      <Row style={layout.apart}>
        <SectionLabel>{text('review.presetContexts')}</SectionLabel>
        <Note size={12}>{count}</Note>
      </Row>
      <Note>{text('review.presetContextsDescription')}</Note>
      <Button
        variant="outline"
        label={text(ids.length > 0 ? 'review.editPresetContexts' : 'review.choosePresetContexts')}
        onPress={() => setChoosing(true)}
      />
      {chosen.length > 0 && (
        <SideScroll inset={20} tabIndex={0} contentContainerStyle={styles.chips}>
          {chosen.map(({ id, icon, displayName }) => (
            <Tag key={id} label={`${icon} ${displayName}`} color="foreground" tint="primary" />
          ))}
        </SideScroll>
      )}
      {isPublished && privateNames.length > 0 && <PublishWarning names={privateNames} />}
      <BottomSheet
        visible={isChoosing}
        onClose={() => setChoosing(false)}
        title={text('review.choosePresetContexts')}
        description={count}
        scrolls={false}
        opensWithFade
        backdropColor="rgba(0, 0, 0, 0.45)"
        style={styles.sheet}
      >
        <SheetList
          data={options}
          extraData={ids}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => (
            <ContextRow
              option={item}
              isChosen={ids.includes(item.id)}
              isFull={ids.length >= MAX_CONTEXTS}
              onPress={() => toggle(item.id)}
            />
          )}
        />
      </BottomSheet>
    </View>
  );
}

function PublishWarning({ names }: { names: string[] }) {
  const { text } = useEditorTexts();
  // Dark mode uses the theme's warning colour; otherwise a fixed darker amber is used for the text
  // on the tinted card.
  const color = useTheme().colorMode === 'dark' ? 'warning' : '#b45309';
  return (
    <Card tint="warning">
      <Notice role="alert" style={layout.tight}>
        <Note weight="semiBold" color={color}>
          {text('review.publishWarning')}
        </Note>
        <Note color={color}>{`${text('review.publishWarningDescription')}  ${names.join(', ')}`}</Note>
      </Notice>
    </Card>
  );
}

type ContextRowProps = {
  option: PresetContextOption;
  isChosen: boolean;
  /**
   * True once the limit is reached. It blocks unchosen rows only, so that a chosen one can still
   * be unticked to make room.
   */
  isFull: boolean;
  onPress: () => void;
};

function ContextRow({ option, isChosen, isFull, onPress }: ContextRowProps) {
  const { text, formatNumber } = useEditorTexts();
  const { colors } = useTheme();
  // useShareLabels returns a lookup function, which is called with this context's id. If it gives
  // null or undefined, the description falls back to the text for an own or a community context.
  const sharedWith = useShareLabels()(option.id);
  const documents = text('review.documents', { count: formatNumber(option.document_count) });
  return (
    <Pressable
      role="checkbox"
      accessibilityLabel={option.displayName}
      selected={isChosen}
      disabled={isFull && !isChosen}
      disabledOpacity={0.45}
      haptic="lightImpact"
      onPress={onPress}
    >
      <ListRow
        icon={
          <Text size={20} scaled={false}>
            {option.icon}
          </Text>
        }
        label={option.displayName}
        labelProps={{ numberOfLines: 1 }}
        description={`${sharedWith ?? text(option.isOwn ? 'review.myContext' : 'review.community')} · ${documents}`}
        trailing={<TickBox isTicked={isChosen} />}
        style={[styles.row, isChosen && { borderColor: colors.primary, backgroundColor: colors.accentSoft }]}
      />
    </Pressable>
  );
}

/**
 * The row's transparent border holds the space for the coloured one, so ticking a context does not
 * resize its row.
 */
const styles = StyleSheet.create({
  chips: { gap: 6 },
  sheet: { maxHeight: '82%' },
  row: { marginBottom: 6, borderWidth: 1, borderColor: 'transparent' },
});
