/*
 * Shows the prompt with its placeholders highlighted, and below it a card for each variable. The
 * prompt, the variables and the running analysis come from the editor's store, and edits go back
 * through `editor.edit` as a new list. Only the index of the open card is local state. Detecting
 * again and removing a variable can lose the author's work, so both ask first, except when no
 * variable is worth keeping.
 */
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { RecipeVariable } from '@/recipes/data/recipeRecord';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { isWorthKeeping, segmentsOf } from '@/recipes/editor/data/variables';
import { showAlert } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { Card } from '@/ui/Card';
import { Chip } from '@/ui/controls/Chip';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import {
  AMBER,
  type EditorProps,
  Labelled,
  layout,
  Note,
  StepPage,
  TitleAndDescription,
} from '../editorParts';
import { VariableCard } from './VariableCard';

/** The second step of the recipe editor: how users will fill in the prompt's placeholders. */
export function VariablesStep({ editor }: EditorProps) {
  const { text, counted } = useEditorTexts();
  const prompt = useStore(editor.state, ({ fields }) => fields.prompt);
  const variables = useStore(editor.state, ({ fields }) => fields.variables);
  const isAnalyzing = useStore(editor.state, ({ activity }) => activity === 'analyzing');
  // An index rather than a flag for each card, so at most one is open. The first is open at the
  // start, and null closes them all.
  const [openIndex, setOpenIndex] = useState<number | null>(0);
  const cancel = { text: text('prompt.cancel'), style: 'cancel' } as const;

  function redetect() {
    // `true` merges the detected variables with the existing ones.
    if (!variables.some(isWorthKeeping)) return void editor.redetectVariables(false);
    // Empties the list before the new detection starts, so nothing of the old variables is left
    // for it to build on.
    const startOver = () => {
      editor.edit({ variables: [] });
      void editor.redetectVariables(false);
    };
    showAlert(text('variables.redetect'), text('variables.analyzingDescription'), [
      cancel,
      { text: text('variables.addAnother'), onPress: () => editor.redetectVariables(true) },
      { text: text('variables.redetect'), style: 'destructive', onPress: startOver },
    ]);
  }

  // Runs when the user confirms, which can be long after the card was drawn, so it works on the
  // store's current list and not on the rendered one.
  function remove(variable: RecipeVariable) {
    // A detection may have replaced the variables while the question was open.
    const current = editor.state.snapshot().fields.variables;
    // Looks for the same object first, which finds the right one even if two variables share a
    // name. If an edit or a detection has replaced the object, the name decides. If that is gone
    // too, the index is -1 and the filter removes nothing.
    const index = current.includes(variable)
      ? current.indexOf(variable)
      : current.findIndex(({ name }) => name === variable.name);
    editor.edit({ variables: current.filter((_, other) => other !== index) });
    // The cards after the removed one move up, so an unchanged index would open a card that the
    // user didn't choose.
    setOpenIndex(null);
  }

  const askToRemove = (variable: RecipeVariable) =>
    showAlert(text('variables.remove'), `${text('variables.remove')}: {{${variable.name}}}`, [
      cancel,
      { text: text('variables.remove'), style: 'destructive', onPress: () => remove(variable) },
    ]);

  // Copies only the variable at `index`. The others stay the same objects, which is what lets
  // `remove` recognise them later.
  const change = (index: number, settings: Partial<RecipeVariable>) =>
    editor.edit({
      variables: variables.map((variable, at) => (at === index ? { ...variable, ...settings } : variable)),
    });

  return (
    <StepPage>
      <Labelled label={text('variables.yourPrompt')}>
        <PromptPreview prompt={prompt} />
      </Labelled>
      <Row gap={12}>
        <TitleAndDescription title={counted('variables.detectedCount', variables.length)}>
          <Note>{text('variables.configure')}</Note>
        </TitleAndDescription>
        <Chip icon={RefreshCw} label={text('variables.redetect')} busy={isAnalyzing} onPress={redetect} />
      </Row>
      {variables.map((variable, index) => (
        <VariableCard
          key={variable.id || index}
          variable={variable}
          isOpen={index === openIndex}
          onToggle={() => setOpenIndex(index === openIndex ? null : index)}
          onChange={(settings) => change(index, settings)}
          onRemove={() => askToRemove(variable)}
        />
      ))}
      {variables.length === 0 && (
        <Card style={styles.empty}>
          <Text weight="semiBold" align="center">
            {text('variables.none')}
          </Text>
          <Note align="center">{`${text('variables.noneDetailed')} {{variable_name}} ${text('variables.syntax')}`}</Note>
        </Card>
      )}
    </StepPage>
  );
}

/**
 * Renders the variables as nested texts, so they wrap within the prompt like ordinary words. The
 * position serves as the key because the same placeholder can occur more than once.
 */
const PromptPreview = ({ prompt }: { prompt: string }) => (
  <Card>
    <Text size={13} lineHeight={20} style={layout.mono}>
      {segmentsOf(prompt).map(({ text, position, isVariable }) =>
        isVariable ? (
          <Text key={position} color={AMBER} style={[layout.mono, styles.variable]}>
            {text}
          </Text>
        ) : (
          text
        ),
      )}
    </Text>
  </Card>
);

const styles = StyleSheet.create({
  variable: { backgroundColor: withAlpha(AMBER, 0.19) },
  empty: { gap: 6, paddingVertical: 28 },
});
