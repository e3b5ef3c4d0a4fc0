/*
 * Shows a dialog with the agent models as a radio list and reports the id of the pressed one. The
 * parent owns both the open state and the selection, so the dialog holds no draft choice: pressing
 * a row applies the model and closes in one step. The OK button, the backdrop and cancelling call
 * onClose alone, which leaves the current model in place.
 */
import Zap from 'lucide-react-native/icons/zap';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { AGENT_MODELS } from '@/models/data/agentModels';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { ListRow } from '@/ui/controls/ListRow';
import { DialogWindow } from '@/ui/dialog/DialogWindow';
import { IconTile } from '@/ui/IconTile';
import { Row } from '@/ui/Row';
import { layout, Note, TitleAndDescription } from '../editorParts';

type AgentModelSelectorProps = {
  isOpen: boolean;
  /**
   * Compared with the ids in AGENT_MODELS. If none matches, no row is marked and the list still
   * works.
   */
  selectedModel: string;
  onSelectModel: (id: string) => void;
  onClose: () => void;
};

export function AgentModelSelector({
  isOpen,
  selectedModel,
  onSelectModel,
  onClose,
}: AgentModelSelectorProps) {
  const { text, agentModelDescription } = useEditorTexts();
  const { actions } = useCopy(getModelSelectorCopy);
  const { t } = useLocalization();
  const { colors } = useTheme();
  const title = text('components.agentMode');
  // Laid over the row style for the selected model. It sets colours but no border width, because
  // the row style already reserves the border.
  const chosen = { borderColor: colors.primary, backgroundColor: colors.accentSoft };

  return (
    <DialogWindow
      visible={isOpen}
      title={title}
      backdrop={{ label: t('actions.close'), pointerOnly: true }}
      onCancel={onClose}
    >
      <View style={[layout.shrink, styles.content]}>
        <Row gap={12}>
          <IconTile icon={Zap} color="primary" />
          <TitleAndDescription title={title}>
            <Note numberOfLines={1}>{text('components.agentModeDescription')}</Note>
          </TitleAndDescription>
        </Row>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          role="radiogroup"
          aria-label={title}
          bounces={false}
          showsVerticalScrollIndicator={false}
          style={styles.list}
        >
          {AGENT_MODELS.map(({ id, name, description }) => (
            <ListRow
              key={id}
              label={name}
              description={agentModelDescription(name, description)}
              accessibilityLabel={actions.chooseModel(name)}
              selected={id === selectedModel}
              labelProps={id === selectedModel ? { color: 'primary' } : undefined}
              haptic="lightImpact"
              onPress={() => {
                // The choice is reported before the dialog closes. The row that is already
                // selected takes the same path, so pressing it reports its id again and closes.
                onSelectModel(id);
                onClose();
              }}
              style={[styles.row, id === selectedModel && chosen]}
            />
          ))}
        </ScrollView>
        <Button label={text('components.ok')} onPress={onClose} />
      </View>
    </DialogWindow>
  );
}

/**
 * The list is as tall as its rows up to 280 and scrolls beyond that, since flexGrow 0 stops it
 * from filling spare height. Rows have a transparent border of width 1 so that selecting one
 * changes its colour without shifting the text.
 */
const styles = StyleSheet.create({
  content: { gap: 16, padding: 20 },
  list: { maxHeight: 280, flexGrow: 0 },
  row: { marginBottom: 4, borderWidth: 1, borderColor: 'transparent' },
});
