/*
 * Lists the people invited to a context, below a field for inviting more. The state of the
 * invitation comes from the parent, which can therefore also send addresses still in the field
 * when it publishes. Rows change or remove access at once through mutations of their own, apart
 * from the publishing form. Those who can't manage the sharing see roles as tags and get no
 * pickers or menus.
 */
import Send from 'lucide-react-native/icons/send';
import { StyleSheet } from 'react-native';
import { Section } from '@/contexts/components/own/DetailPieces';
import { joinFacts } from '@/contexts/data/contextDetailCopy';
import {
  isSelf,
  optionsForAllowedRoles,
  ROLE_SOURCE_OPTIONS,
  type RoleOption,
  roleSourceValue,
} from '@/contexts/data/sharing/publishRules';
import {
  type ContextCollaborator,
  type ContextShareState,
  useUpdateContextCollaborator,
} from '@/contexts/data/sharing/sharing';
import { getPublishContextCopy } from '@/contexts/publishContext.copy';
import { useCopy } from '@/i18n/useCopy';
import { haptics } from '@/services/device/system/haptics';
import type { ContextId } from '@/services/ids';
import { useProfile } from '@/services/user/profile';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { PersonRow, RemovalMenu, useRemoval } from './PeopleRows';
import { Picker } from './Picker';
import { confirmSharing, reportChange } from './shareAlerts';
import type { useInvitation } from './useInvitation';

/** `sourceVisibility`: whether viewers may open the documents. A viewer can have another setting. */
type Props = { projectId: ContextId; share: ContextShareState; sourceVisibility: 'open' | 'closed' };

type InvitedPeopleProps = Props & { invitation: ReturnType<typeof useInvitation> };

/**
 * Offers only the roles that the share state allows, and builds the texts from each role's name. A
 * new role therefore needs a label, a short form and a description in the copy.
 */
function useRoleOptions({ allowedRoles }: ContextShareState) {
  const { text } = useCopy(getPublishContextCopy);
  return optionsForAllowedRoles(allowedRoles).map((value) => ({
    value,
    label: text(`role.${value}.label`),
    subtitle: text(`role.${value}.description`),
  }));
}

export function InvitedPeople({ invitation, ...props }: InvitedPeopleProps) {
  const { share } = props;
  const { text } = useCopy(getPublishContextCopy);
  const options = useRoleOptions(share);
  // `role` applies to the invitations about to be sent, and not to people already in the list.
  const { role, setRole, fields, change, isSaving, invite } = invitation;
  const shortRole = text(`role.${role}.short`);

  const rolePicker = (
    <Picker
      label={shortRole}
      accessibilityLabel={text('a11y.roleForNewInvites', { role: shortRole })}
      options={options}
      selectedValue={role}
      onSelect={setRole}
    />
  );

  // The field and the button both call the same `invite`. The button is disabled while the field
  // is blank, so an input of only spaces can't be sent with it.
  return (
    <Section label={text('section.invitedPeople')} trailing={share.canManage ? rolePicker : null}>
      {share.canManage ? <Text {...NOTE}>{text(`role.${role}.description`)}</Text> : null}
      <Row gap={8}>
        <TextField
          placeholder={text('invite.placeholder')}
          accessibilityLabel={text('a11y.emailInvite')}
          autoCapitalize="none"
          autoCorrect={false}
          keyboardType="email-address"
          returnKeyType="send"
          value={fields.emails}
          onChangeText={(emails) => change({ emails })}
          onSubmitEditing={() => void invite()}
          containerStyle={styles.fill}
        />
        <Button
          icon={Send}
          label={text('invite.button')}
          accessibilityLabel={text('a11y.sendInvitation')}
          disabled={!fields.emails.trim()}
          busy={isSaving}
          onPress={() => void invite()}
        />
      </Row>
      <Text {...NOTE}>{text('invite.help')}</Text>
      {share.collaborators.map((person) => (
        <CollaboratorRow key={person.id} {...props} person={person} />
      ))}
    </Section>
  );
}

/**
 * Shows one person with their role and whether they have accepted. A manager can change the role
 * here, or open the menu that removes or blocks the person.
 */
function CollaboratorRow({
  projectId,
  share,
  sourceVisibility,
  person,
}: Props & { person: ContextCollaborator }) {
  const { text } = useCopy(getPublishContextCopy);
  const options = useRoleOptions(share);
  const { data: profile } = useProfile();
  const update = useUpdateContextCollaborator(projectId);
  const removal = useRemoval(projectId, person, 'revoke collaborator access');
  // The picker has one value for two settings, the role and the access to documents.
  // `sourceVisibility` is the context's own setting, which is needed because a viewer can have
  // another.
  const value = roleSourceValue(person, sourceVisibility);
  const shortRole = text(`role.${value}.short`);
  // Only fills in the texts, where a missing address becomes an empty string. The row's name falls
  // back to it if there is no display name.
  const email = person.email ?? '';

  // Translates the chosen option back into the settings that the service stores, the reverse of
  // `roleSourceValue`. The change is sent as soon as it is chosen, or confirmed.
  function changeRole(option: RoleOption) {
    const apply = () =>
      reportChange(
        'change collaborator role',
        update.mutateAsync({ id: person.id, ...ROLE_SOURCE_OPTIONS[option] }),
        haptics.selection,
      );
    // Making someone an owner asks first. For a person who is one already, choosing 'owner' again
    // gives nothing new, so it skips the question.
    if (option === 'owner' && person.role !== 'owner') confirmSharing('coOwner', apply);
    else apply();
  }

  // Users get a tag instead of controls on their own row, even if they manage the sharing, so they
  // can't demote or remove themselves here.
  const isOwnRow = isSelf(person, profile);
  // The tag reads "you" on the user's own row and the short role elsewhere. During a removal the
  // picker is disabled as well, so that a role change can't overlap with it.
  return (
    <PersonRow
      name={person.displayName ?? email}
      note={joinFacts(shortRole, text(person.acceptedAt ? 'collaborator.accepted' : 'collaborator.pending'))}
    >
      {isOwnRow || !share.canManage ? (
        <Tag label={isOwnRow ? text('collaborator.you') : shortRole} />
      ) : (
        <>
          <Picker
            label={shortRole}
            accessibilityLabel={text('a11y.changeRole', { email })}
            options={options}
            selectedValue={value}
            disabled={removal.isBusy}
            onSelect={changeRole}
          />
          <RemovalMenu label={text('a11y.manageAccess', { email })} {...removal} />
        </>
      )}
    </PersonRow>
  );
}

/**
 * `as const` keeps the literal types, which the props of Text need when this is spread into them.
 */
const NOTE = { size: 12, color: 'mutedForeground', align: 'start' } as const;

const styles = StyleSheet.create({ fill: { flex: 1 } });
