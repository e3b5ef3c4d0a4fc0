/*
 * Draws the rows for people with access to a context and for those who are blocked, and carries
 * out removals. `useRemoval` holds the logic, and its result is spread into a RemovalMenu, so that
 * invited people and people with the link share one menu and differ only in the operation for
 * revoking. A choice in the menu is confirmed first, then run once at a time and reported.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { joinFacts } from '@/contexts/data/contextDetailCopy';
import {
  type SharePerson,
  useBlockContextUser,
  useRevokeContextCollaborator,
  useUnblockContextUser,
  useUnequipContextUser,
} from '@/contexts/data/sharing/sharing';
import { getPublishContextCopy } from '@/contexts/publishContext.copy';
import { useCopy } from '@/i18n/useCopy';
import type { ContextId } from '@/services/ids';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Avatar } from '@/ui/controls/Avatar';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { InlineDropdown } from '@/ui/menu/InlineDropdown';
import { confirmSharing, reportChange } from './shareAlerts';

/**
 * The common layout, whose children become the controls at the end of the row. A blocked person's
 * avatar gets other colours.
 */
export const PersonRow = ({
  name,
  note,
  isBlocked,
  children,
}: PropsWithChildren<{ name: string; note: string; isBlocked?: boolean }>) => (
  <ListRow
    icon={<Avatar name={name} size={32} {...(isBlocked && { fill: 'muted', color: 'destructive' })} />}
    label={name}
    description={note}
    labelProps={{ size: 14, numberOfLines: 1 }}
    trailing={children}
    style={styles.row}
  />
);

/** Returns the props for a `RemovalMenu`, which removes a person's access or also blocks them. */
export function useRemoval(
  projectId: ContextId,
  person: SharePerson,
  revokeOperation: 'revoke collaborator access' | 'remove equipped access',
) {
  const { text } = useCopy(getPublishContextCopy);
  // The first value that isn't null or undefined wins, so the confirmation has something to call a
  // person without a name or address.
  const name = person.displayName ?? person.email ?? text('equipped.someone');
  // The keys double as the operation names for `reportChange`, so the mutation and the report of
  // it can't get out of step. Hooks can't be called conditionally, so all three are set up
  // although a menu uses two.
  const removals = {
    'revoke collaborator access': useRevokeContextCollaborator(projectId),
    'remove equipped access': useUnequipContextUser(projectId),
    'block collaborator': useBlockContextUser(projectId),
  };
  // One flight covers both revoking and blocking, so the two can't run together for a person.
  const [isBusy, remove] = useSingleFlight((chosen: keyof typeof removals) =>
    reportChange(chosen, removals[chosen].mutateAsync(person)),
  );
  return {
    isBusy,
    onSelect(choice: string) {
      // Only 'block' blocks. Another choice revokes, with the operation the caller gave: for a
      // person who used the link, 'revoke' leads to 'remove equipped access'.
      const [question, chosen] =
        choice === 'block'
          ? (['block', 'block collaborator'] as const)
          : (['revoke', revokeOperation] as const);
      // The removal is passed as a callback, so that nothing is sent before the user confirms.
      confirmSharing(question, () => void remove(chosen), { name });
    },
  };
}

export function RemovalMenu({ label, isBusy, onSelect }: ReturnType<typeof useRemoval> & { label: string }) {
  const { text } = useCopy(getPublishContextCopy);
  const { colors } = useTheme();
  // These values are what `onSelect` of `useRemoval` compares with, so a change here must be made
  // there too.
  const options = [
    { value: 'revoke', label: text('menu.revokeOnly') },
    { value: 'block', label: text('menu.revokeBlock'), destructive: true },
  ];
  // While a removal runs, the menu can't be opened and a spinner takes the place of its icon.
  return (
    <InlineDropdown
      accessibilityLabel={label}
      menuWidth={200}
      options={options}
      disabled={isBusy}
      onSelect={onSelect}
      triggerStyle={styles.menu}
    >
      {isBusy ? (
        <ActivityIndicator color={colors.mutedForeground} />
      ) : (
        <Icon source={Ellipsis} size={18} color="mutedForeground" />
      )}
    </InlineDropdown>
  );
}

type Props = { projectId: ContextId; person: SharePerson };

/** A person who has added the context through its link. */
export function LinkUserRow({ projectId, person }: Props) {
  const { text } = useCopy(getPublishContextCopy);
  const removal = useRemoval(projectId, person, 'remove equipped access');
  const name = person.displayName ?? person.email ?? text('equipped.someone');
  return (
    <PersonRow name={name} note={joinFacts(person.email, text('equipped.pickedUp'))}>
      <RemovalMenu label={text('a11y.manageLinkAccess', { name })} {...removal} />
    </PersonRow>
  );
}

/**
 * A blocked person has no removal menu, just a button that lifts the block. It acts without a
 * confirmation, unlike revoking and blocking.
 */
export function BlockedRow({ projectId, person }: Props) {
  const { text } = useCopy(getPublishContextCopy);
  const { mutateAsync, isPending } = useUnblockContextUser(projectId);
  const name = person.displayName ?? person.email ?? text('blocked.person');
  return (
    <PersonRow isBlocked name={name} note={joinFacts(person.email, text('blocked.status'))}>
      <Button
        variant="outline"
        size="small"
        pill
        label={text('blocked.unblock')}
        accessibilityLabel={text('a11y.unblock', { name })}
        busy={isPending}
        onPress={() => reportChange('unblock collaborator', mutateAsync(person))}
      />
    </PersonRow>
  );
}

const styles = StyleSheet.create({
  row: { gap: 8, paddingHorizontal: 0, paddingVertical: 4 },
  menu: { width: 32, height: 44, alignItems: 'center', justifyContent: 'center' },
});
