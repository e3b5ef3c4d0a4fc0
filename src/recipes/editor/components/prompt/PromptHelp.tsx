/*
 * Offers help below the prompt: two chips, of which the pressed one unfolds its panel with
 * templates or tips. The component keeps no state of its own. The parent holds `panel`, gets each
 * change through `onPanelChange` and receives a chosen template.
 */
import Brain from 'lucide-react-native/icons/brain';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Tag from 'lucide-react-native/icons/tag';
import Zap from 'lucide-react-native/icons/zap';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import type { RecipeTemplate } from '@/recipes/editor/data/templates';
import { Card } from '@/ui/Card';
import { Chip } from '@/ui/controls/Chip';
import { Icon } from '@/ui/controls/Icon';
import { Row } from '@/ui/Row';
import { AMBER, layout, Note } from '../editorParts';
import { TemplateGrid } from './TemplateGrid';

/**
 * One value for both panels, so opening one closes the other. Null means that both are closed.
 */
export type Panel = 'examples' | 'tips' | null;

/**
 * Each `name` is a `Panel` value and also the end of a text key, such as `prompt.tips`. Renaming
 * one means renaming both.
 */
const PANELS = [
  { name: 'examples', icon: Sparkles },
  { name: 'tips', icon: Lightbulb },
] as const;

/**
 * `key` serves as text key and as React key, so no text may appear twice here.
 */
const TIPS = [
  { key: 'prompt.tipDescription', icon: Sparkles, color: 'primary' },
  { key: 'prompt.tipKnobsDescription', icon: Tag, color: AMBER },
  { key: 'prompt.tipAudienceDescription', icon: Brain, color: AMBER },
  { key: 'prompt.tipAutomationDescription', icon: Zap, color: AMBER },
] as const;

type PromptHelpProps = {
  panel: Panel;
  onPanelChange: (panel: Panel) => void;
  /**
   * Choosing a template doesn't close the examples here. The parent does that by changing `panel`.
   */
  onSelectTemplate: (template: RecipeTemplate) => void;
};

/** Two buttons that show examples or tips. */
export function PromptHelp({ panel, onPanelChange, onSelectTemplate }: PromptHelpProps) {
  // Pressing the open chip passes null and closes its panel; pressing the other one passes its
  // name and swaps them.
  const { text } = useEditorTexts();
  return (
    <>
      <Row gap={8}>
        {PANELS.map(({ name, icon }) => (
          <Chip
            key={name}
            icon={icon}
            label={text(`prompt.${name}`)}
            {...(panel === name && { fill: 'accentSoft', color: 'primary' })}
            expanded={panel === name}
            haptic="lightImpact"
            onPress={() => onPanelChange(panel === name ? null : name)}
          />
        ))}
      </Row>
      {panel === 'tips' && (
        <Card>
          {TIPS.map(({ key, icon, color }) => (
            <Row key={key} gap={10}>
              <Icon source={icon} size={16} color={color} />
              <Note color="foreground" style={layout.fill}>
                {text(key)}
              </Note>
            </Row>
          ))}
        </Card>
      )}
      {panel === 'examples' && <TemplateGrid isCompact onPress={onSelectTemplate} />}
    </>
  );
}
