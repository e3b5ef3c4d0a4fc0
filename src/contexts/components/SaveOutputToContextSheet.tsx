/*
 * Shows a sheet in which the user ticks contexts, or names a new one, to save a reply or a chat
 * there. The ticks are kept apart from the search, so a chosen context stays chosen while the
 * filter hides it. The inline form and the footer button both go through `submit`, which creates a
 * named context first and then, for the footer button, passes the ids to `onSave`.
 */
import FileText from 'lucide-react-native/icons/file-text';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  CONTEXT_COLOR,
  type ContextRecord,
  getShareLabel,
  resolveContextGlyph,
} from '@/contexts/data/contextRecord';
import { ALWAYS_STALE, useOwnContexts } from '@/contexts/data/ownContexts';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { CardMeta } from '@/marketplace/components/CardParts';
import type { ContextId } from '@/services/ids';
import { normalizeForSearch } from '@/services/normalizeForSearch';
import { shorten } from '@/services/shorten';
import { Card, useCardStyle } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Pressable } from '@/ui/controls/Pressable';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { TickBox } from '@/ui/controls/TickBox';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetList } from '@/ui/sheet/SheetList';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { Tag } from '@/ui/Tag';
import { QuickContextForm, useQuickContext } from './QuickContextForm';

type Props = {
  visible: boolean;
  onClose: () => void;
  /** Receives the ids in the order in which they were chosen. The caller closes the sheet. */
  onSave: (contextIds: ContextId[]) => unknown;
  isSaving: boolean;
  /**
   * Selects the wording of the title and the confirm button. The saving itself is the same for
   * both.
   */
  subject: 'reply' | 'chat';
  /**
   * Without it, or if it is empty, the preview card is left out.
   */
  messagePreview?: string;
};

/**
 * Joins the text into one line before shortening it, so line breaks don't use up the card's three
 * lines: "a", a blank line and "b" become "a b". Text of whitespace alone shrinks to nothing, for
 * which the card has a substitute label.
 */
function previewOf(text: string) {
  const line = text.replace(/\s+/g, ' ').trim();
  return shorten(line, 160, '...');
}

export function SaveOutputToContextSheet({
  visible,
  onClose,
  onSave,
  isSaving,
  subject,
  messagePreview,
}: Props) {
  const { text, formatNumber } = useCopy(getChatSecondaryCopy);
  const contexts = useOwnContexts(ALWAYS_STALE);
  const [search, setSearch] = useState('');
  const [chosen, setChosen] = useState<string[]>([]);
  const newContext = useQuickContext();

  /** `submit` creates the new context, if it has a name. With `savesOutput`, it then saves the reply or the chat. */
  const [isRunning, submit] = useSingleFlight(async (savesOutput: boolean) => {
    // Depends on the name, not on which button was pressed: the footer button also creates a
    // context that was typed but not yet created.
    const id = newContext.isNamed ? await newContext.create() : '';
    // `id` is empty without a new context, and undefined if creating it failed, which the form shows.
    if (id === undefined) return;
    if (id) {
      // The new context is ticked before the output is saved. If that save fails, the context is
      // already among the chosen ones, and a retry doesn't create it again. The updater form keeps
      // ticks made during the creation.
      setChosen((ids) => [...ids, id]);
      // The old search could hide the new context from the list.
      setSearch('');
    }
    // `chosen` is still the array from before the creation, so the new id is added by hand: with
    // "a" ticked and "b" just created, `onSave` receives "a", "b".
    if (savesOutput) await onSave(id ? [...chosen, id] : chosen);
  });
  // `isRunning` covers creating the context. `isSaving` is needed too, because `onSave` may return
  // before the caller has finished saving.
  const isBusy = isSaving || isRunning;

  // A search of spaces alone gives an empty term, which every name includes, so the list stays
  // unfiltered.
  const term = search.trim() ? normalizeForSearch(search) : '';
  // Until the contexts have loaded, this is an empty list. Contexts whose content the user can't
  // edit are left out, whatever the search.
  const listed = (contexts.data ?? []).filter(
    ({ can_edit_content, name }) => can_edit_content && normalizeForSearch(name).includes(term),
  );
  const count = formatNumber(chosen.length);
  // Counts the typed context before it exists: two ticks and a name give 3. Once it is created, it
  // counts as a tick instead of a name.
  const targetCount = chosen.length + Number(newContext.isNamed);
  const prefix = text(subject === 'chat' ? 'context.addTo' : 'context.saveTo');
  // Zero takes the plural text, but the button is disabled then.
  const confirm = text(targetCount === 1 ? 'context.saveToContext' : 'context.saveToContexts', {
    prefix,
    count: formatNumber(targetCount),
  });
  // Removing and ticking again moves an id to the end: from "a", "b", toggling "a" twice gives
  // "b", "a". `onSave` receives that order.
  const toggle = (id: string) =>
    setChosen(chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id]);

  // Opening the form takes the search text as the first name, so a search without a match can
  // become a new context. The form's own button creates and ticks the context without saving the
  // output.
  const header = (
    <View style={styles.header}>
      {messagePreview ? (
        <Card style={styles.preview}>
          <Text size={11} weight="semiBold" color="mutedForeground" align="start">
            {text('context.preview')}
          </Text>
          <Text size={13} align="start" numberOfLines={3}>
            {previewOf(messagePreview) || text('context.noPreview')}
          </Text>
        </Card>
      ) : null}
      <SearchField
        autoFocusOnDesktop
        value={search}
        onChangeText={setSearch}
        placeholder={text('context.search')}
        accessibilityLabel={text('context.search')}
      />
      <Button
        variant="plain"
        size="small"
        icon={newContext.isOpen ? X : Plus}
        label={text(newContext.isOpen ? 'context.cancelNew' : 'context.createNew')}
        disabled={isRunning}
        onPress={() => (newContext.isOpen ? newContext.close() : newContext.open(search.trim()))}
      />
      {newContext.isOpen ? <QuickContextForm context={newContext} onCreate={() => submit(false)} /> : null}
    </View>
  );

  // A typed name counts as unsaved unless work is in progress, and discarding it closes the form.
  // A name that is too long disables the confirm button even if other contexts are ticked, because
  // `submit` would try to create that context first.
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={text(subject === 'chat' ? 'context.addChatTitle' : 'context.defaultTitle')}
      closeLabel={text('context.close')}
      unsaved={newContext.isNamed && !isBusy && 'storedOnDevice'}
      onDiscard={newContext.close}
      avoidKeyboard
      scrolls={false}
      height={0.76}
      footer={
        <>
          {chosen.length > 0 ? (
            <Row style={styles.selection}>
              <Text size={13} color="mutedForeground">
                {text('context.selected', { count })}
              </Text>
              <Button
                variant="plain"
                size="small"
                label={text('context.clearAll')}
                onPress={() => setChosen([])}
              />
            </Row>
          ) : null}
          <Row gap={10}>
            <CancelButton disabled={isBusy} />
            <Button
              label={isSaving ? text('context.saving') : confirm}
              busy={isBusy}
              disabled={targetCount === 0 || newContext.isTooLong}
              onPress={() => submit(true)}
              style={styles.fill}
            />
          </Row>
        </>
      }
    >
      <SheetList
        data={listed}
        extraData={chosen}
        source={contexts}
        gap={6}
        inset={12}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <ContextChoice context={item} isChosen={chosen.includes(item.id)} onPress={() => toggle(item.id)} />
        )}
        header={header}
        loading={<EmptyState icon={FolderOpen} title={text('context.loading')} />}
        empty={
          <EmptyState icon={FolderOpen} title={text(search ? 'context.noMatch' : 'context.noEditable')} />
        }
      />
    </BottomSheet>
  );
}

/** `dismiss` asks before it discards a typed name. */
function CancelButton({ disabled }: { disabled: boolean }) {
  const { text } = useCopy(getChatSecondaryCopy);
  // Called in a component of its own, so that the hook runs inside the sheet and not in the
  // component that renders the sheet.
  const { dismiss } = useSheetActions();
  return (
    <Button variant="secondary" label={text('action.cancel')} disabled={disabled} onPress={() => dismiss()} />
  );
}

/**
 * Keeps no state: the tick comes from the parent's `chosen`, and a press asks the parent to change
 * it.
 */
function ContextChoice({
  context,
  isChosen,
  onPress,
}: {
  context: ContextRecord;
  isChosen: boolean;
  onPress: () => void;
}) {
  const { text, formatNumber } = useCopy(getChatSecondaryCopy);
  const card = useCardStyle(isChosen ? CONTEXT_COLOR : undefined);
  // Also forms the end of a text key, so each label returned here needs a matching "context."
  // text. Without a label there is no tag.
  const badge = getShareLabel(context);
  const count = context.document_count;

  return (
    <Pressable
      role="checkbox"
      selected={isChosen}
      haptic="lightImpact"
      onPress={onPress}
      style={[card, styles.choice]}
    >
      <Row gap={12}>
        <TickBox isTicked={isChosen} fill={CONTEXT_COLOR} tick="#ffffff" />
        <Text aria-hidden size={20}>
          {resolveContextGlyph(context.icon)}
        </Text>
        <View style={styles.fill}>
          <Text weight="medium" align="start" numberOfLines={1}>
            {context.name}
          </Text>
          <CardMeta
            icon={FileText}
            label={text(count === 1 ? 'context.document' : 'context.documents', {
              count: formatNumber(count),
            })}
          />
        </View>
        {badge ? <Tag label={text(`context.${badge}`)} color="foreground" tint={CONTEXT_COLOR} /> : null}
      </Row>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { gap: 8, paddingBottom: 8 },
  preview: { gap: 4, paddingVertical: 10 },
  selection: { justifyContent: 'space-between', paddingBottom: 6 },
  choice: { paddingVertical: 10 },
});
