import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { getUnsavedCopy } from '@/i18n/unsaved.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { type ReadOnlyStore, useStore } from '@/services/createStore';
import { Card } from './Card';
import { centredColumn } from './centredColumn';
import { Button } from './controls/Button';
import { Text } from './controls/Text';
import { useClipboard } from './hooks/useClipboard';

type Props = {
  texts: ReadOnlyStore<string>;
  /** Whether the user can still see the record, but no longer edit it. */
  isReadOnly?: boolean;
  /** Needed if the text is shown on a screen that the user comes back to. */
  onDiscard?: () => void;
  style?: StyleProp<ViewStyle>;
};

/**
 * If a record is deleted, becomes read-only or leaves its list while the user edits it, this shows their text, so that they
 * can copy it.
 */
export function UnsavedTexts({ texts, isReadOnly, onDiscard, style }: Props) {
  const { text } = useCopy(getChatSecondaryCopy);
  const { question, discard } = useCopy(getUnsavedCopy);
  const { notSaved, readOnly } = useCopy(getFailuresCopy);
  const written = useStore(texts);
  const { isCopied, copy } = useClipboard();
  if (!written) return null;
  return (
    <View style={[centredColumn, styles.place, style]}>
      <Card style={styles.card}>
        <Text role="status" size={13} weight="medium" color="mutedForeground" align="start">
          {isReadOnly ? `${notSaved}\n${readOnly}` : notSaved}
        </Text>
        <Text selectable align="start" numberOfLines={12}>
          {written}
        </Text>
        <Button
          variant="secondary"
          label={text(isCopied ? 'action.copied' : 'action.copy')}
          onPress={() => copy(written)}
        />
        {onDiscard ? (
          <Button
            variant="plain"
            label={discard}
            onPress={() =>
              showAlert(question, undefined, [
                { text: text('action.cancel'), style: 'cancel' },
                { text: discard, style: 'destructive', onPress: onDiscard },
              ])
            }
          />
        ) : null}
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({ place: { padding: 20 }, card: { gap: 12 } });
