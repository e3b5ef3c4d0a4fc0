/*
 * Lays out the review page as a column of sections that work on one shared editor. The page itself
 * reads just what decides its own layout: the applied recommendation, the score with its tips, and
 * whether the tools section belongs there. Most sections receive the editor and read their fields
 * themselves, while the score card and the banner get plain values. The banner turns a
 * recommendation into a reason and a row of tags.
 */
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import X from 'lucide-react-native/icons/x';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import type { ModelRecommendation } from '@/recipes/editor/data/prompts/localAnalysis';
import { isPlainChat } from '@/recipes/editor/data/recipeDraft';
import { useStore } from '@/services/createStore';
import { Card } from '@/ui/Card';
import { IconButton } from '@/ui/controls/IconButton';
import { IconTile } from '@/ui/IconTile';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { EditorHeading, type EditorProps, layout, Note, StepPage, TitleAndDescription } from '../editorParts';
import { AIConfiguration } from './AIConfiguration';
import { AITools } from './AITools';
import { BasicInformation } from './BasicInformation';
import { PresetContexts } from './PresetContexts';
import { QualityScoreCard } from './QualityScoreCard';
import { VisibilitySection } from './VisibilitySection';

/** The last step of the recipe editor, where the author checks what the analysis has filled in. */
export function ReviewStep({ editor }: EditorProps) {
  const { text } = useEditorTexts();
  // The banner exists as long as this value does. Its close button calls
  // editor.dismissRecommendation, which is handed over as a bare function and therefore has to
  // work without being called on the editor.
  const recommendation = useStore(editor.state, (state) => state.appliedRecommendation);
  const score = useStore(editor.state, (state) => state.qualityScore);
  const tips = useStore(editor.state, (state) => state.qualityTips);
  // Follows the current fields, so the tools section comes or goes when an edit changes the
  // outcome of isPlainChat.
  const hasTools = useStore(editor.state, ({ fields }) => isPlainChat(fields));

  return (
    <StepPage>
      <EditorHeading title={text('review.title')} subtitle={text('ios.review.autoFilled')} />
      {recommendation && (
        <RecommendationBanner {...recommendation} onDismiss={editor.dismissRecommendation} />
      )}
      <QualityScoreCard score={score} tips={tips} />
      <VisibilitySection editor={editor} />
      <PresetContexts editor={editor} />
      <AIConfiguration editor={editor} />
      {hasTools && <AITools editor={editor} />}
      <BasicInformation editor={editor} />
    </StepPage>
  );
}

/**
 * The recommendation's properties arrive spread next to onDismiss and are gathered again by the
 * rest parameter, so a recommendation property named onDismiss would be replaced by the callback.
 */
function RecommendationBanner({
  onDismiss,
  ...recommendation
}: ModelRecommendation & { onDismiss: () => void }) {
  const { text } = useEditorTexts();
  // A flag that is off leaves false in the array, and the filter removes exactly that value, so
  // the flags must be real booleans. With reasoning on, web search off and the mode 'agent', two
  // labels remain. With none left, the tag row is omitted, so the card has no empty gap. The
  // labels double as keys and must differ from each other.
  const features = [
    recommendation.reasoning_recommended && text('review.reasoning'),
    recommendation.web_search_recommended && text('review.webSearch'),
    recommendation.suggested_mode === 'agent' && text('components.agent'),
  ].filter((feature) => feature !== false);

  return (
    <Card tint="primary">
      <Row gap={12}>
        <IconTile icon={WandSparkles} color="primary" />
        <TitleAndDescription title={text('components.smartSelection')}>
          {recommendation.reason ? <Note>{recommendation.reason}</Note> : null}
        </TitleAndDescription>
        <IconButton
          icon={X}
          label={text('components.dismiss')}
          size={28}
          iconSize={14}
          fill="muted"
          haptic="lightImpact"
          onPress={onDismiss}
        />
      </Row>
      {features.length > 0 && (
        <Row gap={6} style={layout.wrap}>
          {features.map((feature) => (
            <Tag key={feature} label={feature} color="foreground" tint="primary" />
          ))}
        </Row>
      )}
    </Card>
  );
}
