/*
 * Draws a row of removable chips for what is armed for the next message. `ArmedTurnChips` reads
 * the preset and the skills from the `next` store and leaves out what `hiddenInComposer` returns.
 * Removing a chip changes that same store, which makes the row render again without it. The
 * folder's chip comes ready-made from the parent, so its removal isn't handled here.
 */
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { hiddenInComposer } from '@/chat/composer/data/draft';
import { without } from '@/chat/composer/data/nextMessage';
import { armPreset, disarmSkill, type NextMessageStore } from '@/chat/composer/stores/nextMessage';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

type Props = {
  next: NextMessageStore;
  /** The chip of the new chat's folder. */
  folder?: ReactNode;
};

/** Shows what applies to the next message only: a folder, a preset (the kind of work) and skills. */
export function ArmedTurnChips({ next, folder }: Props) {
  // Once the user types the next message, the chips of the one being sent are hidden.
  const hidden = useStore(next, hiddenInComposer);
  const chosenPreset = useStore(next, (message) => message.preset);
  // Compares the current preset with the hidden one instead of hiding presets altogether. If the
  // user picks another preset while a message is being sent, the two differ and the new chip
  // appears at once.
  const preset = chosenPreset === hidden.preset ? null : chosenPreset;
  const skills = without(
    useStore(next, (message) => message.skills),
    hidden.skills,
  );
  // Returns only after all the store hooks have run, because React needs the same hooks in every
  // render. A folder alone is enough to keep the row.
  if (!preset && !folder && skills.length === 0) return null;
  return (
    <Row gap={6} style={styles.chips}>
      {folder}
      {preset && <ArmedChip label={preset.label} onRemove={() => armPreset(next, null)} />}
      {skills.map(({ id, name }) => (
        <ArmedChip key={id} icon={GraduationCap} label={name} onRemove={() => disarmSkill(next, id)} />
      ))}
    </Row>
  );
}

/**
 * Without an `icon`, as for a preset, the chip begins directly with its label.
 */
type ChipProps = { icon?: IconComponent; label: string; onRemove: () => void };

export function ArmedChip({ icon, label, onRemove }: ChipProps) {
  const { colors } = useTheme();
  // The button shows just a cross, so its label names the item for screen readers.
  const { removeItem } = useCopy(getIosChatChromeCopy);
  return (
    <Row gap={5} style={[styles.chip, { backgroundColor: withAlpha(colors.primary, 0.12) }]}>
      {icon && <Icon source={icon} size={14} color="primary" />}
      <Text size={13} weight="semiBold" color="primary" numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <IconButton
        removesItem
        icon={X}
        label={removeItem(label)}
        size={24}
        iconSize={13}
        color="primary"
        onPress={onRemove}
      />
    </Row>
  );
}

/**
 * A long label is cut to one line: `label` may shrink within the chip's maximum width, which
 * leaves room for the remove button.
 */
const styles = StyleSheet.create({
  chips: { flexWrap: 'wrap', paddingHorizontal: 12, paddingTop: 8, pointerEvents: 'box-none' },
  chip: { maxWidth: 200, minHeight: 30, paddingStart: 12, paddingEnd: 4, borderRadius: 999 },
  label: { flexShrink: 1 },
});
