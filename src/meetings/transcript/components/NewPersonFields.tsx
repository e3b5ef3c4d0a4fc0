/*
 * Draws the fields for linking a speaker to a person who isn't in the list yet: a full name, an
 * optional email and a checkbox for `renamesToPerson`. It keeps no state, so what it shows comes
 * from `form` and each edit goes back through `onChange`.
 */
import Square from 'lucide-react-native/icons/square';
import SquareCheck from 'lucide-react-native/icons/square-check';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { Row } from '@/ui/Row';
import { isGenericPersonLabel, type SpeakerForm } from '../data/speakerForm';
import { getSpeakerEditCopy } from '../speakerEdit.copy';

export function NewPersonFields({
  form,
  onChange,
}: {
  form: SpeakerForm;
  /**
   * Receives just the key that changed, for example `{ email }`, so the receiver must merge it
   * into the form and not replace the form with it.
   */
  onChange: (change: Partial<SpeakerForm>) => void;
}) {
  const { text } = useCopy(getSpeakerEditCopy);
  const { renamesToPerson } = form;

  // The warning is worked out from the current name at each render, so it goes away as soon as the
  // name is no longer generic. It blocks nothing here.
  return (
    <View style={styles.fields}>
      <Row gap={10} align="flex-start" style={styles.wrap}>
        <TextField
          label={text('fullName')}
          placeholder={text('namePlaceholder')}
          value={form.fullName}
          onChangeText={(fullName) => onChange({ fullName })}
          autoCapitalize="words"
          autoCorrect={false}
          containerStyle={styles.field}
        />
        <TextField
          label={text('emailOptional')}
          placeholder="asha@example.com"
          value={form.email}
          onChangeText={(email) => onChange({ email })}
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          containerStyle={styles.field}
        />
      </Row>
      <Pressable
        role="checkbox"
        selected={renamesToPerson}
        haptic="lightImpact"
        onPress={() => onChange({ renamesToPerson: !renamesToPerson })}
      >
        <Row gap={10} style={styles.tick}>
          <Icon
            source={renamesToPerson ? SquareCheck : Square}
            size={20}
            color={renamesToPerson ? 'primary' : 'mutedForeground'}
          />
          <Text size={14} align="start" style={styles.label}>
            {text('renameLabel')}
          </Text>
        </Row>
      </Pressable>
      {isGenericPersonLabel(form.fullName) ? (
        <Text role="alert" size={13} color="destructive" align="start">
          {text('realName')}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * Two fields with a basis of 200 and a gap of 10 need 410 points. In a row of 350 the email wraps
 * to a second line, and `flexGrow` lets each field fill its own line.
 */
const styles = StyleSheet.create({
  fields: { gap: 4 },
  wrap: { flexWrap: 'wrap' },
  field: { flexGrow: 1, flexBasis: 200 },
  tick: { minHeight: 44 },
  label: { flex: 1 },
});
