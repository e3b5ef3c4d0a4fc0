/*
 * Shows one persona as a card that can be selected, previewed, made the default, and edited,
 * deleted or duplicated. It stores nothing itself: what is current or default comes in through the
 * props, and apart from the voice preview, a tap goes back to the parent through a callback.
 * Selecting works through a pressable layer under the content, so the styles decide which touches
 * fall through to it. The user's own personas offer edit and delete, and the others only a copy.
 */
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import Pencil from 'lucide-react-native/icons/pencil';
import Star from 'lucide-react-native/icons/star';
import Trash from 'lucide-react-native/icons/trash';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { PreviewButton } from '@/voice/ui/components/voices/PreviewButton';
import { useVoiceDescription } from '@/voice/ui/components/voices/useVoiceDescription';
import type { EditorRequest } from '../data/personaDraft';
import { isOwnPersona, personaSummary } from '../data/personaRows';
import { personaVoiceStyleHint, type VoicePersona } from '../data/voicePersona';
import { getVoicePersonaCopy } from '../voicePersona.copy';

type Props = {
  persona: VoicePersona;
  /**
   * Shown by the tick and the coloured border, and told to screen readers as `selected`. It is
   * independent of `isDefault`, so a card can show both.
   */
  isCurrent: boolean;
  /**
   * Fills the star and shows the default badge, which takes the place of the featured badge: a
   * featured persona that is also the default shows only the former.
   */
  isDefault: boolean;
  onSelect: (persona: VoicePersona) => void;
  /**
   * Receives the persona but not the wanted state, as the same call is made from a filled and an
   * empty star. The parent has to work out whether to set or clear the default.
   */
  onToggleDefault: (persona: VoicePersona) => void;
  /**
   * The request's mode is `edit` for the user's own persona and `duplicate` for another, so the
   * editor never opens from here to change a persona the user doesn't own.
   */
  onOpenEditor: (request: EditorRequest) => void;
  /**
   * Called straight from the tap. The card asks nothing first, so a confirmation is up to the
   * parent.
   */
  onDelete: (persona: VoicePersona) => void;
};

export function PersonaCard(props: Props) {
  const { persona, isCurrent, isDefault, onSelect, onToggleDefault, onOpenEditor, onDelete } = props;
  const { colors } = useTheme();
  const { text } = useCopy(getVoicePersonaCopy);
  // A name of only spaces would leave the avatar without a letter, so the avatar gets a dot
  // instead. The labels use the name as it is.
  const { id, name, defaultVoice } = persona;
  // Stands after the summary on the same line. If space is short, the summary is cut and the
  // voice's name keeps its width, as only the summary may shrink.
  const voiceName = useVoiceDescription(defaultVoice).name;
  // Spread into the icon below. Without `fill`, the icon draws only its outline, so the star of a
  // persona that isn't the default looks empty.
  const star = isDefault
    ? { color: colors.primary, fill: colors.primary }
    : { color: colors.mutedForeground };

  // The pressable layer has to stay the first child, as later siblings are drawn over it and get a
  // touch first. Placed last, it would cover the buttons, and each tap on them would select the
  // persona.
  return (
    <Row
      gap={12}
      align="flex-start"
      style={[
        styles.card,
        { backgroundColor: colors.card, borderColor: isCurrent ? colors.primary : colors.border },
      ]}
    >
      {/* Makes the whole card pressable. It is drawn under the other controls, as a control can't contain others. */}
      <Pressable
        accessibilityLabel={name}
        accessibilityHint={personaSummary(persona)}
        selected={isCurrent}
        feedback="highlight"
        haptic="mediumImpact"
        onPress={() => onSelect(persona)}
        style={styles.whole}
      />
      <Avatar
        uri={persona.portraitUrl}
        name={name.trim() || '•'}
        size={48}
        fill={persona.accentColor ?? colors.primary}
        color="#ffffff"
        style={styles.avatar}
      />
      <View style={styles.body}>
        <View style={styles.texts}>
          <Row gap={6}>
            {isCurrent && <Check size={15} color={colors.primary} />}
            <Text weight="semiBold" numberOfLines={1} style={styles.shrink}>
              {name}
            </Text>
            {isDefault && <Tag label={text('defaultBadge')} color="primary" />}
            {!isDefault && persona.isFeatured && (
              <Tag label={text('featured')} color="foreground" tint="warning" />
            )}
          </Row>
          <Row>
            <Text size={13} color="mutedForeground" numberOfLines={1} style={styles.shrink}>
              {personaSummary(persona)}
            </Text>
            <Text size={13} color="mutedForeground" style={styles.voice}>{` · ${voiceName}`}</Text>
          </Row>
        </View>
        <Row gap={18} style={styles.actions}>
          {isOwnPersona(persona) ? (
            <>
              <Action
                icon={Pencil}
                label={text('edit')}
                accessibilityLabel={text('editA11y', { name })}
                haptic="lightImpact"
                onPress={() => onOpenEditor({ mode: 'edit', persona })}
              />
              <Action
                icon={Trash}
                color="destructive"
                label={text('delete')}
                accessibilityLabel={text('deleteA11y', { name })}
                onPress={() => onDelete(persona)}
              />
            </>
          ) : (
            <Action
              icon={Copy}
              label={text('duplicate')}
              accessibilityLabel={text('duplicateA11y', { name })}
              haptic="lightImpact"
              onPress={() => onOpenEditor({ mode: 'duplicate', persona })}
            />
          )}
        </Row>
      </View>
      <View style={styles.buttons}>
        <PreviewButton
          sample={{ voice: defaultVoice, key: id, style: personaVoiceStyleHint(persona.instructions) }}
          playLabel={text('previewA11y', { name })}
          stopLabel={text('stopPreviewA11y', { name })}
          haptic="selection"
        />
        <IconButton
          icon={<Star size={18} {...star} />}
          label={text(isDefault ? 'defaultA11y' : 'setDefaultA11y', { name })}
          size={34}
          haptic="selection"
          onPress={() => onToggleDefault(persona)}
        />
      </View>
    </Row>
  );
}

/**
 * A small text button for the row under the texts. The caller's props come after the defaults and
 * can replace them, as the delete button does with its colour. `style` comes last, so a caller
 * can't change it.
 */
const Action = (button: ButtonProps) => (
  <Button
    variant="plain"
    size="small"
    color="mutedForeground"
    weight="medium"
    textSize={12}
    iconSize={13}
    {...button}
    style={styles.action}
  />
);

/**
 * `pointerEvents` lets touches reach the layer below: `none` for the portrait and the texts, which
 * never react themselves, and `box-none` for containers whose buttons react but whose gaps don't.
 * The layer lies inside the card's border of 1, so its radius is 18 - 1 = 17, and the highlight
 * follows the corner.
 */
const styles = StyleSheet.create({
  card: { padding: 12, paddingBottom: 6, borderRadius: 18, borderWidth: 1 },
  whole: { ...StyleSheet.absoluteFill, borderRadius: 17 },
  avatar: { borderRadius: 13, pointerEvents: 'none' },
  body: { flex: 1, pointerEvents: 'box-none' },
  texts: { gap: 3, pointerEvents: 'none' },
  shrink: { flexShrink: 1 },
  voice: { flexShrink: 0 },
  actions: { pointerEvents: 'box-none' },
  action: { paddingHorizontal: 0, flexShrink: 1 },
  buttons: { gap: 6, pointerEvents: 'box-none' },
});
