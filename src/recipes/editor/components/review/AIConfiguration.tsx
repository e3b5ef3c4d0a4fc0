/*
 * Renders the review section that switches a recipe between a regular and an agent launch, and
 * shows the settings that belong to the current choice. The editor store is the single source: the
 * launch type is derived from the draft's fields, and changes go back through editor.launchAs and
 * editor.choose. An agent recipe gets AgentSettings, with its model and toolkits, and a regular
 * one gets RecipeGoalSelector. The local state only tracks whether the model dialog is open.
 */
import Brain from 'lucide-react-native/icons/brain';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Zap from 'lucide-react-native/icons/zap';
import { useState } from 'react';
import { View } from 'react-native';
import { getAgentModelDisplayName } from '@/models/data/agentModels';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { runsAsAgent } from '@/recipes/editor/data/recipeDraft';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { useCardStyle } from '@/ui/Card';
import { Pressable } from '@/ui/controls/Pressable';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { IconTile } from '@/ui/IconTile';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { AMBER, type EditorProps, Labelled, layout } from '../editorParts';
import { AgentModelSelector } from './AgentModelSelector';
import { CollapsibleSection } from './CollapsibleSection';
import { RecipeGoalSelector } from './RecipeGoalSelector';

/**
 * Extra props for the selected segment, looked up by its value, so the keys must match the values
 * of the SegmentedControl options. An unselected segment spreads false instead, which adds
 * nothing.
 */
const CHOSEN_SEGMENTS = {
  regular: { fill: 'card' },
  agent: { fill: withAlpha(AMBER, 0.15), iconColor: AMBER, style: { borderWidth: 1, borderColor: AMBER } },
};

/** Chooses whether a recipe runs as an agent, and with which model. */
export function AIConfiguration({ editor }: EditorProps) {
  const { text } = useEditorTexts();
  const { colors } = useTheme();
  // Derived from the fields on each read instead of being copied into local state, so the control
  // and the settings below it cannot disagree about the launch type.
  const isAgent = useStore(editor.state, ({ fields }) => runsAsAgent(fields));

  return (
    <CollapsibleSection
      title={text('review.aiConfiguration')}
      subtitle={text('review.aiToolsDescription')}
      icon={Sparkles}
    >
      <Labelled label={text('components.launch')}>
        <SegmentedControl<'regular' | 'agent'>
          label={text('components.launch')}
          options={[
            { value: 'regular', label: text('components.regular'), icon: Brain },
            { value: 'agent', label: text('components.agent'), icon: Zap },
          ]}
          value={isAgent ? 'agent' : 'regular'}
          allowsReselection
          style={{ backgroundColor: colors.muted }}
          segmentProps={(isSelected, launch) => ({
            haptic: 'lightImpact',
            ...(isSelected && CHOSEN_SEGMENTS[launch]),
          })}
          // Also called for the selected option, which hides the recommendation above.
          onChange={editor.launchAs}
        />
      </Labelled>
      {isAgent ? <AgentSettings editor={editor} /> : <RecipeGoalSelector editor={editor} />}
    </CollapsibleSection>
  );
}

/**
 * Settings for an agent recipe: a card that opens the model dialog, and a read-only list of
 * toolkits. It is mounted only while the recipe runs as an agent, so switching to regular also
 * discards the state of the dialog.
 */
function AgentSettings({ editor }: EditorProps) {
  const { text } = useEditorTexts();
  const card = useCardStyle();
  // The stored value is the model's id. The dialog compares it with its own ids to mark a row,
  // while the card shows the display name derived from it below.
  const modelId = useStore(editor.state, ({ fields }) => fields.agentModelId);
  // Each toolkit string serves as both tag label and React key, so the list should hold no
  // duplicates. With an empty list the labelled block is left out altogether, so no heading stands
  // without tags.
  const toolkits = useStore(editor.state, ({ fields }) => fields.requiredToolkits);
  // Set by pressing the model card and cleared by the dialog's onClose. Choosing a model calls
  // editor.choose first and then the same onClose.
  const [isChoosing, setChoosing] = useState(false);
  const name = getAgentModelDisplayName(modelId);

  return (
    <>
      <Labelled label={text('components.model')}>
        <Pressable
          accessibilityLabel={`${text('components.model')}: ${name}`}
          onPress={() => setChoosing(true)}
          style={card}
        >
          <Row gap={12}>
            <IconTile icon={Zap} color={AMBER} />
            <View style={[layout.fill, layout.tight]}>
              <SectionLabel>{text('components.model')}</SectionLabel>
              <Text weight="semiBold" align="start">
                {name}
              </Text>
            </View>
          </Row>
        </Pressable>
      </Labelled>
      {toolkits.length > 0 && (
        <Labelled label={text('ios.review.detectedToolkits')}>
          <Row gap={6} style={layout.wrap}>
            {toolkits.map((toolkit) => (
              <Tag key={toolkit} label={toolkit} color={AMBER} />
            ))}
          </Row>
        </Labelled>
      )}
      <AgentModelSelector
        isOpen={isChoosing}
        selectedModel={modelId}
        onSelectModel={(agentModelId) => editor.choose({ agentModelId })}
        onClose={() => setChoosing(false)}
      />
    </>
  );
}
