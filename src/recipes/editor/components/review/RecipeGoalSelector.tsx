/*
 * Lets the author pick either one of the goal cards or a single exact model. Both kinds of choice
 * live in the editor's state as a model selection plus a model id. They are read from there on
 * render, goalOf works out which card to highlight, and a press sends new settings back through
 * editor.choose. No choice is kept locally: the one local flag says whether the model browser is
 * open.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ProviderIcon } from '@/models/components/ProviderIcon';
import { findModel } from '@/models/data/catalogue';
import { resolveModeFor, type UserModels, useModelsFromInit } from '@/models/data/modelsFromInit';
import { IOS_AI_MODE_META, IOS_AI_MODE_ORDER } from '@/models/modes/components/modeLooks';
import { ModelSelectorV2 } from '@/models/selector/components/ModelSelectorV2';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { chooseExactModel, goalOf, settingsForGoal } from '@/recipes/editor/data/goals';
import { useStore } from '@/services/createStore';
import { useCardStyle } from '@/ui/Card';
import { ListRow } from '@/ui/controls/ListRow';
import { Pressable } from '@/ui/controls/Pressable';
import { IconTile } from '@/ui/IconTile';
import { Row } from '@/ui/Row';
import { type EditorProps, layout, Note, TitleAndDescription } from '../editorParts';

/** Chooses a goal (a mode such as "research", for which the app finds the best model) or an exact model. */
export function RecipeGoalSelector({ editor }: EditorProps) {
  const { text } = useEditorTexts();
  const card = useCardStyle();
  const user = useModelsFromInit();
  const selection = useStore(editor.state, ({ fields }) => fields.recipeModelSelection);
  const modelId = useStore(editor.state, ({ fields }) => fields.modelId);
  const [isBrowsing, setBrowsing] = useState(false);
  // Worked out from the stored selection together with the user's models, then compared with each
  // goal in the list below. If the result matches none of them, no card is marked as active.
  const activeGoal = goalOf(selection, user);
  // The selection type has to be tested first, because a recipe with a goal can carry a model id
  // too. Without the test, the row below would announce a custom model while a goal card is marked
  // active. An id that findModel can't find leaves this undefined, and the row falls back to its
  // "choose" and "browse" texts.
  const exactModel = selection.selection_type === 'exact_model' ? findModel(user.models, modelId) : undefined;

  return (
    <View style={layout.stack}>
      <Row gap={12} align="flex-start">
        <TitleAndDescription title={text('goal.chooseByGoal')}>
          <Note>{text('goal.description')}</Note>
        </TitleAndDescription>
        <Note size={11}>{text('goal.stepDefault')}</Note>
      </Row>
      <View role="radiogroup" aria-label={text('goal.chooseByGoal')} style={layout.stack}>
        {IOS_AI_MODE_ORDER.map((goal) => (
          <GoalCard
            key={goal}
            editor={editor}
            goal={goal}
            user={user}
            isActive={goal === activeGoal}
            modelId={modelId}
          />
        ))}
      </View>
      <ListRow
        label={text(exactModel ? 'goal.customModelSelected' : 'goal.chooseCustom')}
        description={exactModel?.name ?? text('goal.browseCatalog')}
        descriptionProps={{ numberOfLines: 1 }}
        chevron
        haptic="lightImpact"
        onPress={() => setBrowsing(true)}
        style={card}
      />
      <ModelSelectorV2
        isOpen={isBrowsing}
        selectedModel={modelId ?? ''}
        onSelectModel={(model) => editor.choose(chooseExactModel(model, editor.state.snapshot().fields))}
        onClose={() => setBrowsing(false)}
      />
    </View>
  );
}

type GoalCardProps = EditorProps & {
  /**
   * Derived from the order list, so a goal added there is also looked up in IOS_AI_MODE_META and
   * in the goal.modeLabel and goal.modeDescription texts.
   */
  goal: (typeof IOS_AI_MODE_ORDER)[number];
  user: UserModels;
  isActive: boolean;
  /** The recipe's model. The active goal shows this one, even if the app would now choose another for it. */
  modelId: string | null;
};

function GoalCard({ editor, goal, user, isActive, modelId }: GoalCardProps) {
  const { text } = useEditorTexts();
  const card = useCardStyle(isActive ? 'primary' : undefined);
  const { icon, accent, tint } = IOS_AI_MODE_META[goal];
  // Resolved for inactive goals too, because their cards preview the model that a press would
  // bring.
  const resolution = resolveModeFor(user, goal);
  // An active card looks up the recipe's own model and does not fall back to the resolved one: if
  // the lookup finds nothing, the model row is left out. The fallback applies to inactive cards
  // and to a recipe without a model id.
  const model = isActive && modelId ? findModel(user.models, modelId) : resolution.resolvedModel;
  // Can be empty when the goal yields no settings. The press handler checks for that, so such a
  // card stays visible but pressing it changes nothing in the editor.
  const settings = settingsForGoal(resolution);
  const activeMark = (
    <Note size={11} weight="bold" color="primary" style={{ letterSpacing: 0.6 }}>
      {text('goal.active')}
    </Note>
  );

  return (
    <Pressable
      role="radio"
      selected={isActive}
      haptic="lightImpact"
      onPress={() => settings && editor.choose(settings)}
      style={card}
    >
      <Row gap={12} align="flex-start">
        <IconTile round icon={icon} color={accent} fill={tint} />
        <TitleAndDescription title={text(`goal.modeLabel.${goal}`)} afterTitle={isActive && activeMark}>
          <Note>{text(`goal.modeDescription.${goal}`)}</Note>
          {model && (
            <Row gap={6}>
              <ProviderIcon provider={model.provider} size={14} />
              <Note size={12} color="foreground" numberOfLines={1} style={layout.shrink}>
                {model.name}
              </Note>
            </Row>
          )}
        </TitleAndDescription>
      </Row>
    </Pressable>
  );
}
