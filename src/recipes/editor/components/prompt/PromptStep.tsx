/*
 * Lets the author write the prompt by typing, dictating, picking a template or having it
 * rewritten. All of these go through the session: the field and the recorder call `setPrompt`, and
 * templates, optimizing, amending and undo have their own methods there. The components read the
 * result back from `editor.state`, so the text has a single source. Local state covers just which
 * sheet and which help panel are open. While the state is locked, the field, the recorder and the
 * template button don't accept input.
 */
import LayoutTemplate from 'lucide-react-native/icons/layout-template';
import Pencil from 'lucide-react-native/icons/pencil';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Undo2 from 'lucide-react-native/icons/undo-2';
import { type RefObject, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DictationOverlay } from '@/chat/composer/components/DictationOverlay';
import { VoiceRecorder } from '@/chat/composer/dictation/components/VoiceRecorder';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { extractVariables } from '@/recipes/editor/data/prompts/localAnalysis';
import type { RecipeTemplate } from '@/recipes/editor/data/templates';
import { canUndo, isLocked, MIN_OPTIMIZE_CHARS } from '@/recipes/editor/stores/editorState';
import { useStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { TextInput, type TextInputHandle } from '@/ui/controls/TextInput';
import { Row } from '@/ui/Row';
import { EditorHeading, type EditorProps, layout, Note, StepPage, VariableBadge } from '../editorParts';
import { AmendSheet } from './AmendSheet';
import { type Panel, PromptHelp } from './PromptHelp';
import { TemplatePickerSheet } from './TemplatePickerSheet';

/**
 * Shared by the box and the dictation overlay on top of it, whose corners would otherwise stick
 * out.
 */
const BOX_RADIUS = 16;
/**
 * Compared with the trimmed length: 19 characters and a trailing space show nothing, 20 characters
 * show the section.
 */
const MIN_CHARS_FOR_VARIABLES = 20;

/**
 * The dictation flag lives in `RecipeEditor`, because its leave guard has to know of text that is
 * still being spoken.
 */
type Props = EditorProps & { isDictating: boolean; onDictatingChange: (isDictating: boolean) => void };

export function PromptStep({ editor, isDictating, onDictatingChange }: Props) {
  const { text } = useEditorTexts();
  const prompt = useStore(editor.state, (state) => state.fields.prompt);
  const isReadOnly = useStore(editor.state, isLocked);
  // A single value, so the two sheets can't be open at once.
  const [sheet, setSheet] = useState<'templates' | 'amend' | null>(null);
  const [panel, setPanel] = useState<Panel>(null);
  // Given to both the recorder and the text field, so the recorder can reach the input that its
  // text belongs to.
  const field = useRef<TextInputHandle>(null);
  const closeSheet = () => setSheet(null);

  // Used by the examples panel and by the template sheet. The sheet has its own `onClose`, so
  // nothing closes it here.
  function applyTemplate(template: RecipeTemplate) {
    haptics.lightImpact();
    editor.applyTemplate(template.prompt);
    // Closes the examples, which have done their job, but leaves open tips alone. The updater form
    // reads the panel's current value, not the one from the last render.
    setPanel((open) => (open === 'examples' ? null : open));
  }

  // The page overrides `StepPage`'s tap handling with "never": while the keyboard is up, the first
  // tap outside the field closes it and doesn't reach a button. The sheets stand outside the page,
  // so they don't scroll with it.
  return (
    <>
      <StepPage keyboardShouldPersistTaps="never">
        <EditorHeading
          title={text(editor.isEditing ? 'prompt.editHeading' : 'prompt.heading')}
          subtitle={text(editor.isEditing ? 'prompt.editDescription' : 'prompt.description')}
        />
        <Row gap={10}>
          <VoiceRecorder
            field={field}
            currentInputText={prompt}
            onTranscription={editor.setPrompt}
            disabled={isReadOnly}
            buttonSize={38}
            iconSize={18}
            idleBackgroundColor="muted"
            idleIconColor="foreground"
            onRecordingStateChange={onDictatingChange}
          />
          <Button
            variant="secondary"
            size="small"
            pill
            icon={LayoutTemplate}
            label={text('prompt.templates')}
            disabled={isReadOnly}
            haptic="lightImpact"
            onPress={() => setSheet('templates')}
            style={styles.templates}
          />
        </Row>
        <PromptBox editor={editor} isDictating={isDictating} field={field} />
        <PromptSavedElsewhere editor={editor} />
        <PromptHelp panel={panel} onPanelChange={setPanel} onSelectTemplate={applyTemplate} />
        <RewriteButtons editor={editor} onAmend={() => setSheet('amend')} />
        {prompt.trim().length >= MIN_CHARS_FOR_VARIABLES && <DetectedVariables prompt={prompt} />}
      </StepPage>
      <TemplatePickerSheet
        isOpen={sheet === 'templates'}
        onClose={closeSheet}
        onSelectTemplate={applyTemplate}
      />
      <AmendSheet editor={editor} isOpen={sheet === 'amend'} onClose={closeSheet} />
    </>
  );
}

type BoxProps = EditorProps & { isDictating: boolean; field: RefObject<TextInputHandle | null> };

/**
 * The text field with its character count and the dictation overlay. It focuses itself on desktop
 * only while the prompt is empty, so an existing text can be read first.
 */
function PromptBox({ editor, isDictating, field }: BoxProps) {
  const { text, formatNumber } = useEditorTexts();
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const { colors } = useTheme();
  const state = useStore(editor.state);
  const { prompt } = state.fields;
  // A thicker border in the primary colour marks a prompt that has been rewritten. Both branches
  // set width and colour, so neither is left over from the other.
  const frame =
    state.fields.inPlace === 'rewrite'
      ? { borderWidth: 2, borderColor: colors.primary }
      : { borderWidth: 1, borderColor: colors.border };

  // The count ignores spaces at both ends, as do the length checks elsewhere in this step: two
  // spaces and `abc` count as 3. The overlay disappears when the state gets locked, even if
  // dictation is still reported as active.
  return (
    <View style={[styles.box, frame, { backgroundColor: colors.card }]}>
      <TextInput
        ref={field}
        multiline
        growsWithText
        hidesFocusRing
        autoFocusOnDesktop={!prompt}
        size={16}
        lineHeight={24}
        accessibilityLabel={text('step.promptShort')}
        placeholder={labels.misc.promptExamplePlaceholder}
        value={prompt}
        readOnly={isLocked(state)}
        onChangeText={editor.setPrompt}
        style={[layout.mono, styles.field]}
      />
      <Note size={11} align="end" style={styles.count}>
        {text('prompt.charactersCount', { count: formatNumber(prompt.trim().length) })}
      </Note>
      <DictationOverlay isActive={isDictating && !isLocked(state)} radius={BOX_RADIUS} />
    </View>
  );
}

/** Lets the author compare this prompt with one that was saved elsewhere meanwhile. */
function PromptSavedElsewhere({ editor }: EditorProps) {
  const { text } = useEditorTexts();
  const prompt = useStore(editor.state, (state) => state.promptSavedElsewhere);
  // Only null means that there is nothing to compare. An empty prompt saved elsewhere still shows
  // the notice, so a check for falsy values would hide that change.
  return prompt === null ? null : (
    <>
      <Note weight="medium">{text('editor.changedDescription')}</Note>
      <Note selectable>{prompt}</Note>
    </>
  );
}

/**
 * Offers building, amending and undoing. Building disappears once the prompt is a rewritten one;
 * the other two appear when they apply.
 */
function RewriteButtons({ editor, onAmend }: EditorProps & { onAmend: () => void }) {
  const { text, formatNumber } = useEditorTexts();
  const state = useStore(editor.state);
  const { fields, activity } = state;
  // A rewritten prompt isn't rewritten again, but the author can amend it.
  const showDiff = fields.inPlace === 'rewrite';
  // Also drives the hint below the build button: a prompt that is 3 characters short of
  // `MIN_OPTIMIZE_CHARS` asks for 3 more.
  const length = fields.prompt.trim().length;
  const isOptimizing = activity === 'optimizing';
  // A rewrite streams the new prompt into an empty one.
  const isTooShort = length < MIN_OPTIMIZE_CHARS && !isOptimizing;
  // Amend and undo need an idle session, as they would change the prompt under another running
  // activity. The build button differs: during its own run it stays enabled and shows as busy, and
  // other activities disable it.
  const isIdle = activity === 'idle';
  // A new recipe can be amended only after a rewrite, an existing one right away. An empty prompt
  // leaves nothing to amend.
  const canAmend = (showDiff || editor.isEditing) && length > 0;

  // Undo takes half of the row next to the amend button, but keeps its natural width when it
  // stands alone.
  return (
    <View style={layout.stack}>
      {!showDiff && (
        <Button
          variant={isTooShort ? 'secondary' : 'soft'}
          icon={Sparkles}
          label={text(isOptimizing ? 'editor.building' : 'editor.build')}
          busy={isOptimizing}
          disabled={isTooShort || (!isIdle && !isOptimizing)}
          disabledOpacity={0.6}
          haptic="mediumImpact"
          onPress={editor.handleOptimize}
        />
      )}
      {!showDiff && isTooShort && (
        <Note size={12} align="center">
          {text('prompt.moreToBuild', { count: formatNumber(MIN_OPTIMIZE_CHARS - length) })}
        </Note>
      )}
      {(canAmend || canUndo(fields)) && (
        <Row gap={10}>
          {canAmend && (
            <Button
              variant="outline"
              icon={Pencil}
              label={text('prompt.amend')}
              disabled={!isIdle}
              haptic="lightImpact"
              onPress={onAmend}
              style={layout.fill}
            />
          )}
          {canUndo(fields) && (
            <Button
              variant="outline"
              icon={Undo2}
              label={text('prompt.undo')}
              disabled={!isIdle}
              haptic="lightImpact"
              onPress={editor.handleUndoOptimization}
              style={canAmend && layout.fill}
            />
          )}
        </Row>
      )}
    </View>
  );
}

function DetectedVariables({ prompt }: { prompt: string }) {
  const { text } = useEditorTexts();
  // Runs at each change of the prompt, so it has to stay fast. The names also serve as React keys
  // below, which requires them to be distinct. Without names, the explanation above the badges
  // still shows.
  const names = extractVariables(prompt);
  return (
    <View style={layout.stack}>
      <Note>{text('prompt.natural')}</Note>
      {names.length > 0 && (
        <Row gap={6} style={layout.wrap}>
          <Note weight="medium">{text('prompt.detected')}</Note>
          {names.map((name) => (
            <VariableBadge key={name} name={name} />
          ))}
        </Row>
      )}
    </View>
  );
}

/**
 * `templates` has the same height as the recorder's `buttonSize`, 38, so the two line up. `field`
 * stays between 250 and 360 high, which keeps a long prompt from pushing the buttons below it far
 * down the page.
 */
const styles = StyleSheet.create({
  templates: { minHeight: 38 },
  box: { borderRadius: BOX_RADIUS },
  field: { minHeight: 250, maxHeight: 360, paddingHorizontal: 16, paddingTop: 14, textAlignVertical: 'top' },
  count: { paddingHorizontal: 14, paddingVertical: 6 },
});
