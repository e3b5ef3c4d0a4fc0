/*
 * Presents a canvas document as a compact card with an icon, a title and a short summary of its
 * content. It holds no state: the document comes in as a tab, and a press is passed to the caller,
 * which decides how to open it.
 */
import Code from 'lucide-react-native/icons/code';
import FileText from 'lucide-react-native/icons/file-text';
import GitBranch from 'lucide-react-native/icons/git-branch';
import ImageIcon from 'lucide-react-native/icons/image';
import LayoutTemplate from 'lucide-react-native/icons/layout-template';
import Play from 'lucide-react-native/icons/play';
import { StyleSheet, View } from 'react-native';
import type { ArtifactType } from '@/canvas/data/artifactType';
import type { CanvasTab } from '@/canvas/data/workspace/canvasTabs';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { buildArtifactSummary } from '@/plans/data/steps/stepMedia';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { PLAN_ACCENT, useTint } from '../planLook';
import { layout, Panel } from '../planParts';
import { Badge } from '../planTags';

/**
 * Not every artifact type has an entry. The others fall back to the Code icon where the card is
 * drawn, so a new type works without a change here.
 */
const ICONS: Partial<Record<ArtifactType, IconComponent>> = {
  markdown: FileText,
  mermaid: GitBranch,
  html: LayoutTemplate,
  svg: ImageIcon,
};

/** Shown instead of a step's text. Opens the step's document in the canvas. */
export function CanvasArtifactCard({
  artifact: { title, type, code },
  onOpen,
}: {
  /**
   * Only the title, type and code are used. The title may be empty, and the code is read just for
   * the summary.
   */
  artifact: CanvasTab;
  onOpen: () => void;
}) {
  const { t } = useLocalization();
  const { text } = useCopy(getChatSecondaryCopy);
  const tint = useTint();
  // The whole card is the press target, and the "open" badge inside it has no handler of its own.
  // The label names the action and the document together. An empty title is replaced in the
  // visible text by the name of the library.
  return (
    <Pressable accessibilityLabel={`${text('canvas.open')}: ${title}`} haptic="lightImpact" onPress={onOpen}>
      <Panel>
        <Row gap={10}>
          <View style={[styles.icon, { backgroundColor: tint(PLAN_ACCENT, 0.12) }]}>
            <Icon source={ICONS[type] ?? Code} size={15} color={PLAN_ACCENT} />
          </View>
          <View style={[layout.fill, layout.tight]}>
            <Row gap={6}>
              <Text size={13} weight="semiBold" numberOfLines={1} style={layout.shrink}>
                {title || t('navigation.library')}
              </Text>
              <Badge color={PLAN_ACCENT} fill={0.12} icon={Play} label={text('action.open')} />
            </Row>
            <SecondaryText numberOfLines={1}>{buildArtifactSummary(code, type)}</SecondaryText>
          </View>
        </Row>
      </Panel>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  icon: { width: 34, height: 34, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
});
