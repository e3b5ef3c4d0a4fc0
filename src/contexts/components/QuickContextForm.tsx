/*
 * Lets the user name and create a context from within another screen's flow. The hook holds the
 * draft name, the open state and the create call, and the component renders what the hook returns.
 * A parent calls the hook, passes the result as `context`, and decides in `onCreate` what happens
 * next.
 */
import { useState } from 'react';
import { NEW_CONTEXT_COLOR, useCreateContext } from '@/contexts/data/contextChanges';
import { CONTEXT_ICON } from '@/contexts/data/contextRecord';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { haptics } from '@/services/device/system/haptics';
import { Button } from '@/ui/controls/Button';
import { TextField } from '@/ui/controls/TextField';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';

/**
 * Compared with the length of the trimmed name: 255 characters pass, 256 don't.
 */
const MAX_NAME_LENGTH = 255;

export type QuickContext = ReturnType<typeof useQuickContext>;

/**
 * The state of a small form in which the user creates a context while saving something there. The device keeps the name
 * until then.
 */
export function useQuickContext() {
  const { text } = useCopy(getChatSecondaryCopy);
  const form = useUnsentForm('a context in passing', 'name', { name: '' });
  const { name } = form.fields;
  // Lost on a restart, unlike the draft. It keeps the form open while the name is still empty.
  const [isOpened, setOpened] = useState(false);
  const { mutateAsync } = useCreateContext();
  const setName = (name: string) => form.change({ name });

  // Replaces the current draft with `startName`, which may be empty.
  function open(startName: string) {
    setName(startName);
    setOpened(true);
  }
  // Both steps are needed, because `isOpen` stays true as long as either the flag or a changed
  // draft remains.
  function close() {
    form.discard();
    setOpened(false);
  }

  return {
    name,
    // After a restart, a form with a name opens again.
    isOpen: isOpened || form.isChanged,
    isNamed: Boolean(name.trim()),
    isTooLong: name.trim().length > MAX_NAME_LENGTH,
    isCreating: form.isSaving,
    hasFailed: form.hasFailed,
    open,
    close,
    setName,
    /** Returns undefined if the context couldn't be created. The form then shows the error. */
    async create() {
      // The result of `form.save` serves only as a success flag, so the callback hands the new id
      // out through this variable.
      let id: string | undefined;
      // The name's length and emptiness aren't checked here, so callers test `isTooLong` and
      // `isNamed` first.
      const context = { name: name.trim(), icon: CONTEXT_ICON, color: NEW_CONTEXT_COLOR };
      const isCreated = await form.save(
        async () => {
          id = (await mutateAsync(context)).id;
        },
        () => text('context.createFailed'),
      );
      haptics[isCreated ? 'success' : 'error']();
      // After a failure the form stays open with its name, so the user can try again.
      if (isCreated) close();
      return isCreated ? id : undefined;
    },
  };
}

/**
 * The keyboard's submit key is held back only for a name that is too long. An empty name still
 * reaches `onCreate`, which has to cope with it.
 */
export function QuickContextForm({ context, onCreate }: { context: QuickContext; onCreate: () => void }) {
  const { text } = useCopy(getChatSecondaryCopy);
  return (
    <>
      <TextField
        autoFocus
        autoCorrect={false}
        autoCapitalize="sentences"
        placeholder={text('context.name')}
        accessibilityLabel={text('context.name')}
        error={context.hasFailed ? text('context.createFailed') : null}
        readOnly={context.isCreating}
        value={context.name}
        onChangeText={context.setName}
        returnKeyType="done"
        onSubmitEditing={() => context.isTooLong || onCreate()}
      />
      <TooLongWarning text={context.name} limit={MAX_NAME_LENGTH} />
      <Button
        variant="soft"
        label={text(context.isCreating ? 'context.creating' : 'context.createSelect')}
        busy={context.isCreating}
        disabled={!context.isNamed || context.isTooLong}
        onPress={onCreate}
      />
    </>
  );
}
