/*
 * Shows a project of the new workspace, with a button that opens a form for adding documents to
 * it. The form is mounted once `isAdding` is true, either after a press or because the project has
 * unsent text. Nothing sets the flag back, so the form stays open after a successful upload.
 */
import FileText from 'lucide-react-native/icons/file-text';
import Upload from 'lucide-react-native/icons/upload';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { documentForm } from '@/contexts/data/documents/documentForm';
import { useStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { hasUnsentForms } from '@/services/unsent';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { lazyRow } from '@/ui/lazyPanel';
import { Row } from '@/ui/Row';
import type { WorkspaceReveal } from '../data/reveal';
import { useTexts } from './OnboardingContext';
import { EmojiTile, Label } from './pieces';
import { ScaleButton } from './ScalePressable';

const DocumentUpload = lazyRow(
  () => import('@/contexts/components/documents/DocumentUpload'),
  'DocumentUpload',
);

/** Lets the user add documents to a new project. */
export function OnboardingContextSetupCard({ project }: { project: WorkspaceReveal['projects'][number] }) {
  const texts = useTexts();
  const [isAdding, setAdding] = useState(false);
  const isWriting = useStore(hasUnsentForms(project.id));
  // Loads the text that the user was writing in this form before the app restarted.
  useEffect(() => void documentForm(project.id), [project.id]);
  // Setting state during the render makes React render again before it shows the closed card. The
  // check of `isAdding` stops this after one pass; without it, the component would loop. As the
  // flag is separate from `isWriting`, the form doesn't vanish when its text is sent or deleted.
  if (isWriting && !isAdding) setAdding(true);
  return (
    <Card>
      <Row gap={10}>
        <EmojiTile emoji={project.icon ?? '📄'} />
        <Label title={project.name} titleLines={1} detail={project.description} />
      </Row>
      <Row gap={8}>
        <Icon source={FileText} size={16} color="mutedForeground" />
        <Text size={13} lineHeight={18} color="mutedForeground" align="start" style={styles.note}>
          {texts.contextSetupBody}
        </Text>
      </Row>
      <ScaleButton
        icon={Upload}
        label={texts.addContextSource}
        accessibilityLabel={`${texts.addContextSource}: ${project.name}`}
        onPress={() => setAdding(true)}
      />
      {isAdding && <DocumentUpload projectId={project.id} onSuccess={haptics.success} />}
    </Card>
  );
}

const styles = StyleSheet.create({ note: { flex: 1 } });
