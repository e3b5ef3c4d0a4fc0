/*
 * Shows a card's late text in a warning panel, or nothing while there is none. The text lives in a
 * store that belongs to the card, so closing the panel or moving the text to a field acts on that
 * shared state, and the panel follows by rendering again. The run state selects the message and
 * whether the text can still be sent.
 */
import Check from 'lucide-react-native/icons/check';
import Clock from 'lucide-react-native/icons/clock';
import Copy from 'lucide-react-native/icons/copy';
import Pencil from 'lucide-react-native/icons/pencil';
import X from 'lucide-react-native/icons/x';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { runIdOf } from '@/plans/data/run/runState';
import { STEERING_NOTE_MAX_CHARS } from '@/plans/data/run/steeringNotes';
import { lateTextOf, moveLateTextToField, shownField } from '@/plans/stores/lateText';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { useStore } from '@/services/createStore';
import { Text } from '@/ui/controls/Text';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { Row } from '@/ui/Row';
import { usePlanText } from '../planLook';
import { layout, Panel, PlanNote, TintButton } from '../planParts';

/** Shows text that came too late for the plan. The user can copy it, or edit and send it. */
export function LateText({ card }: { card: PlanCardSession }) {
  const { t } = useLocalization();
  const text = usePlanText();
  const lateTextStore = lateTextOf(card);
  // Subscribed separately from the card's state, since Close writes to this store and that alone
  // has to render the panel again.
  const lateText = useStore(lateTextStore);
  // Whether the plan has gone on without the text. Until its id is known, a run may still fail to start.
  const hasContinued = useStore(
    card.state,
    (state) => state.runState === 'completed' || (state.runState === 'running' && runIdOf(state) !== null),
  );
  // Editing needs a field on the card to receive the text, so without one the user can only copy
  // or close.
  const canBeSent = useStore(card.state, shownField) !== undefined;
  const { isCopied, copy } = useClipboard();
  // Stays below the hooks, which have to run in the same order whether or not there is text.
  if (!lateText) return null;
  // Text of exactly STEERING_NOTE_MAX_CHARS can still be moved to the field; one character more
  // leaves only Copy and Close.
  return (
    <Panel tone="warning">
      <PlanNote role="status" icon={Clock} iconColor="warning" color="foreground">
        {text(
          hasContinued
            ? 'This came too late. The plan has gone on without it.'
            : 'The plan hasn’t taken this up.',
        )}
      </PlanNote>
      <Text selectable size={14} align="start">
        {lateText}
      </Text>
      <Row gap={6} style={layout.wrap}>
        <TintButton
          icon={isCopied ? Check : Copy}
          label={text(isCopied ? 'Copied' : 'Copy')}
          onPress={() => copy(lateText)}
        />
        {canBeSent && lateText.length <= STEERING_NOTE_MAX_CHARS && (
          <TintButton icon={Pencil} label={text('Edit and send')} onPress={() => moveLateTextToField(card)} />
        )}
        <TintButton icon={X} label={t('actions.close')} onPress={() => lateTextStore.set('')} />
      </Row>
    </Panel>
  );
}
