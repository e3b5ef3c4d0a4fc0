/*
 * Checks which name, initial and picture win when the profile and the account's metadata disagree
 * or lack a value, including a name that isn't text and one that begins with an emoji.
 */
import { accountIdentity } from './accountIdentity';

const user = (user_metadata: Record<string, unknown>) => ({ email: 'maya@harbour.test', user_metadata });

test.each([
  [null, null, ['Account', 'A', null]],
  [user({ full_name: 7 }), null, ['maya', 'M', null]],
  [user({ full_name: 'asha Verma', picture: 'picture' }), null, ['asha Verma', 'A', 'picture']],
  [
    user({ full_name: 'Asha', avatar_url: 'old' }),
    { display_name: '🐙 Kraken', avatar_url: 'own' },
    ['🐙 Kraken', '🐙', 'own'],
  ],
  [{ user_metadata: {} }, null, ['', 'U', null]],
])('%j with the profile %j', (account, profile, [displayName, initial, avatarUrl]) => {
  expect(accountIdentity(account, profile, 'Account')).toEqual({ displayName, initial, avatarUrl });
});
