/*
 * Renders the switches for web search and reasoning, with a search mode choice that appears only
 * while web search is on. The values are read from the editor store and written back with
 * editor.edit, so the component has no state of its own. ToolRow draws both switches from the same
 * layout, and toolSuggestions decides which of them carry the recommended tag.
 */
import Brain from 'lucide-react-native/icons/brain';
import Search from 'lucide-react-native/icons/search';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { isSuggested } from '@/recipes/editor/data/recommendation';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { useCardStyle } from '@/ui/Card';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { SwitchTrack } from '@/ui/controls/Switch';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { type EditorProps, Labelled, Note, TitleAndDescription } from '../editorParts';
import { CollapsibleSection } from './CollapsibleSection';

/** Lets a recipe search the web and use reasoning. */
export function AITools({ editor }: EditorProps) {
  const { text } = useEditorTexts();
  const { colors } = useTheme();
  const { fields, toolSuggestions } = useStore(editor.state);
  // Research mode is a refinement of web search. Turning web search off therefore clears
  // enableResearchMode in the same edit; otherwise the flag would stay set while its control is
  // hidden. Turning web search on leaves research mode as it is, so after an off and on the mode
  // shows as regular.
  const { enableWebSearch, enableResearchMode, enableReasoning } = fields;

  return (
    <CollapsibleSection
      title={text('review.aiTools')}
      subtitle={text('review.aiToolsDescription')}
      icon={Brain}
    >
      <ToolRow
        tool="webSearch"
        icon={Search}
        isOn={enableWebSearch}
        isRecommended={isSuggested(toolSuggestions, 'webSearch')}
        onPress={() =>
          editor.edit(
            enableWebSearch
              ? { enableWebSearch: false, enableResearchMode: false }
              : { enableWebSearch: true },
          )
        }
      />
      {enableWebSearch && (
        <Labelled label={text('ios.review.searchMode')}>
          <SegmentedControl
            label={text('ios.review.searchMode')}
            options={[
              { value: 'regular', label: text('components.regular') },
              { value: 'research', label: text('review.research') },
            ]}
            value={enableResearchMode ? 'research' : 'regular'}
            segmentProps={(isSelected) => ({
              haptic: 'lightImpact',
              style: { borderWidth: 1, borderColor: isSelected ? colors.primary : 'transparent' },
            })}
            onChange={(mode) => editor.edit({ enableResearchMode: mode === 'research' })}
          />
          <Note size={12}>{text('review.researchDescription')}</Note>
        </Labelled>
      )}
      <ToolRow
        tool="reasoning"
        icon={Brain}
        isOn={enableReasoning}
        isRecommended={isSuggested(toolSuggestions, 'reasoning')}
        onPress={() => editor.edit({ enableReasoning: !enableReasoning })}
      />
    </CollapsibleSection>
  );
}

type ToolRowProps = {
  /**
   * Also part of the text keys: webSearch reads review.webSearch for the title and
   * review.webSearchDescription for the note. A new tool needs both texts.
   */
  tool: 'webSearch' | 'reasoning';
  icon: IconSource;
  isOn: boolean;
  /**
   * Adds a tag after the title and has no effect on whether the tool is on.
   */
  isRecommended: boolean;
  /**
   * The row does not work out the next value itself. The parent's handler decides which fields a
   * press changes.
   */
  onPress: () => void;
};

/**
 * The whole card is the switch: Pressable carries the role, the state and the press, and
 * SwitchTrack is given just the value to draw. Keep the handler on the Pressable so that a press
 * anywhere on the card toggles the tool.
 */
function ToolRow({ tool, icon, isOn, isRecommended, onPress }: ToolRowProps) {
  const { text } = useEditorTexts();
  const card = useCardStyle();
  return (
    <Pressable role="switch" selected={isOn} haptic="lightImpact" onPress={onPress} style={card}>
      <Row gap={12}>
        <Icon source={icon} size={20} color={isOn ? 'primary' : 'mutedForeground'} />
        <TitleAndDescription
          title={text(`review.${tool}`)}
          afterTitle={isRecommended && <Tag label={text('components.recommended')} color="primary" />}
        >
          <Note size={12}>{text(`review.${tool}Description`)}</Note>
        </TitleAndDescription>
        <SwitchTrack value={isOn} />
      </Row>
    </Pressable>
  );
}
