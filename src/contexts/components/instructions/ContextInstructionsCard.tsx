/*
 * Shows a context's instructions in a card that unfolds into an editor. The draft hook holds the
 * edited texts, their checks and the saving status, and the card passes that one draft to the
 * unfolded body. The body reports edits by position and disables its controls according to the
 * draft, while the header sums it up in a tag. Without edit rights the same fields appear
 * read-only, and unsent texts are offered separately.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import Check from 'lucide-react-native/icons/check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { INSTRUCTIONS_FORM } from '@/contexts/data/contextInstructions';
import {
  ITEM_WARNING_LENGTH,
  MAX_INSTRUCTION_LENGTH,
  MAX_INSTRUCTIONS,
  MAX_TOTAL_LENGTH,
} from '@/contexts/data/instructionRules';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { ContextId } from '@/services/ids';
import { unsentTextOf } from '@/services/unsent';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { Avatar } from '@/ui/controls/Avatar';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { UnsavedTexts } from '@/ui/UnsavedTexts';
import { type InstructionsDraft, useInstructionsDraft } from './useInstructionsDraft';

type Props = { contextId: ContextId; instructions: string[]; canEdit: boolean };

/**
 * Shows the instructions that the assistant follows when it uses the context. A user who may no longer edit them can
 * still copy unsaved ones.
 */
export function ContextInstructionsCard({ contextId, instructions, canEdit }: Props) {
  const { text } = useCopy(getContextDetailCopy);
  const { colors } = useTheme();
  // The card starts folded, so the fields don't exist until the header is pressed.
  const [isExpanded, setExpanded] = useState(false);
  // The draft is held here and not in `Body`, because `Body` is unmounted when the card folds.
  // Held there, unsaved edits would depend on the card staying open.
  const draft = useInstructionsDraft(contextId, instructions, canEdit);
  // Counts `cleaned`, the list that is also compared with MAX_INSTRUCTIONS, and not `items`, which
  // the fields show.
  const count = draft.cleaned.length;

  // The header has at most one tag: "unsaved" while the draft differs, otherwise the number of
  // instructions if there are some. The unsaved texts of a read-only user stand outside the
  // foldable part, so they are visible even while the card is folded.
  return (
    <Card>
      <Pressable
        accessibilityLabel={text('instructions.title')}
        expanded={isExpanded}
        haptic="lightImpact"
        onPress={() => setExpanded(!isExpanded)}
      >
        <Row gap={12}>
          <Avatar icon={BookOpen} fill={withAlpha(colors.primary, 0.12)} style={styles.tile} />
          <View style={styles.fill}>
            <Row gap={8} style={styles.wrap}>
              <Text weight="semiBold">{text('instructions.title')}</Text>
              {draft.isDirty ? <Tag label={`• ${text('instructions.unsaved')}`} color="warning" /> : null}
              {!draft.isDirty && count > 0 ? (
                <Tag icon={Check} label={text('instructions.set', { count })} />
              ) : null}
            </Row>
            <Text size={12} color="mutedForeground" align="start" numberOfLines={isExpanded ? undefined : 1}>
              {text('instructions.subtitle')}
            </Text>
          </View>
          <Icon source={isExpanded ? ChevronUp : ChevronDown} size={18} color="mutedForeground" />
        </Row>
      </Pressable>
      {isExpanded ? <Body draft={draft} canEdit={canEdit} /> : null}
      {canEdit ? null : (
        <UnsavedTexts isReadOnly texts={unsentTextOf(contextId, INSTRUCTIONS_FORM)} style={styles.unsaved} />
      )}
    </Card>
  );
}

/**
 * Stateless, so folding and unfolding the card loses nothing here. Edits go straight to the draft.
 */
function Body({ draft, canEdit }: { draft: InstructionsDraft; canEdit: boolean }) {
  const { formatNumber } = useLocalization();
  const { text } = useCopy(getContextDetailCopy);
  const { items, cleaned, total, isOverBudget, status } = draft;
  // Locks the fields and the buttons that change the list during a save, so the draft can't move
  // away from what is being sent.
  const isSaving = status === 'saving';
  // Shows the number of instructions if there are too many, and otherwise their total length.
  const [used, limit] =
    cleaned.length > MAX_INSTRUCTIONS ? [cleaned.length, MAX_INSTRUCTIONS] : [total, MAX_TOTAL_LENGTH];

  // Positions start at 0 in the draft and at 1 on the screen, so `draft.remove(0)` belongs to
  // "Instruction 1". As rows are keyed by position, removing the second of three leaves its row in
  // place, now showing the former third text. That works because the text comes from `value`;
  // state kept inside a row would end up with the wrong instruction. A blank instruction blocks
  // the button for adding another, but not the templates. Saving needs a changed draft that is
  // within the budget and has no overlong item.
  return (
    <View style={styles.body}>
      {items.length === 0 ? (
        <Text size={13} color="mutedForeground" align="start">
          {text(canEdit ? 'instructions.emptyEditable' : 'instructions.emptyReadOnly')}
        </Text>
      ) : null}
      {canEdit && draft.canAddItem ? <Templates disabled={isSaving} onAdd={draft.add} /> : null}
      {items.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an instruction has no id but its position
        <View key={index} style={styles.item}>
          <Row style={styles.apart}>
            <Text size={12} weight="medium" color="mutedForeground">
              {text('instructions.item', { count: index + 1 })}
            </Text>
            {canEdit ? (
              <IconButton
                // A new button after each removal: otherwise a double press would remove two instructions.
                key={items.length}
                icon={X}
                size={28}
                iconSize={15}
                color="mutedForeground"
                label={text('instructions.remove', { count: index + 1 })}
                disabled={isSaving}
                onPress={() => draft.remove(index)}
              />
            ) : null}
          </Row>
          <TextField
            multiline
            growsWithText
            autoFocusOnDesktop={!item}
            accessibilityLabel={text('instructions.item', { count: index + 1 })}
            placeholder={text('instructions.placeholder')}
            editable={canEdit && !isSaving}
            value={item}
            onChangeText={(value) => draft.write(index, value)}
          />
          <TooLongWarning text={item} limit={MAX_INSTRUCTION_LENGTH} />
          {canEdit ? (
            <Text
              size={11}
              align="end"
              color={item.length > ITEM_WARNING_LENGTH ? 'warning' : 'mutedForeground'}
            >{`${formatNumber(item.length)}/${formatNumber(MAX_INSTRUCTION_LENGTH)}`}</Text>
          ) : null}
        </View>
      ))}
      {canEdit ? (
        <Button
          variant="outline"
          icon={Plus}
          label={
            cleaned.length
              ? text('instructions.addAnother', { count: cleaned.length, max: MAX_INSTRUCTIONS })
              : text('instructions.add')
          }
          accessibilityLabel={text('instructions.add')}
          disabled={!draft.canAddItem || draft.hasBlank || isSaving}
          onPress={() => draft.add('')}
        />
      ) : null}
      {draft.failure ? (
        <Text role="alert" size={13} color="destructive" align="start">
          {text(draft.failure)}
        </Text>
      ) : null}
      <Row gap={12}>
        <Text
          size={12}
          color={isOverBudget ? 'destructive' : 'mutedForeground'}
          align="start"
          style={styles.fill}
        >
          {`${formatNumber(used)}/${formatNumber(limit)}${isOverBudget ? text('instructions.overBudget') : ''}`}
        </Text>
        {canEdit ? (
          <Button
            size="small"
            icon={status === 'saved' ? Check : null}
            label={text(status === 'saved' ? 'instructions.saved' : 'instructions.save')}
            accessibilityLabel={text('instructions.save')}
            busy={isSaving}
            disabled={isSaving || !draft.isDirty || isOverBudget || draft.hasLongItem}
            onPress={draft.save}
          />
        ) : null}
      </Row>
    </View>
  );
}

/**
 * Offers ready-made instructions. A press adds the example as an ordinary instruction, which the
 * user can then edit, and nothing is saved until they press the save button.
 */
function Templates({ disabled, onAdd }: { disabled: boolean; onAdd: (example: string) => void }) {
  const ui = useIosUiCopy(contextScreenTexts);
  // `label` is what the chip shows and `example` is the text that gets added. The label is also
  // the React key, so two templates mustn't share one.
  const templates = [
    { label: ui('Define abbreviations'), example: 'e.g. "ACV" means annual contract value.' },
    { label: ui('Units & currency'), example: ui('Report every price in USD.') },
    { label: ui('Tone & audience'), example: ui('Write for a technical audience; keep sentences short.') },
  ];
  return (
    <View style={styles.templates}>
      <Text size={11} weight="semiBold" color="mutedForeground" align="start">
        {ui('TEMPLATES')}
      </Text>
      <Row gap={8} style={styles.wrap}>
        {templates.map(({ label, example }) => (
          <Chip
            key={label}
            label={label}
            accessibilityLabel={ui('Add instruction: {{p0}}', { p0: label })}
            disabled={disabled}
            onPress={() => onAdd(example)}
          />
        ))}
      </Row>
    </View>
  );
}

/**
 * `wrap` lets both the header's tags and the template chips continue on a new line when they don't
 * fit. `fill` gives a text the free width, which pushes the chevron and the save button to the
 * edge.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  tile: { borderRadius: 10 },
  wrap: { flexWrap: 'wrap' },
  apart: { justifyContent: 'space-between' },
  body: { gap: 14, paddingTop: 4 },
  templates: { gap: 8 },
  item: { gap: 4 },
  unsaved: { padding: 0 },
});
