// The simulated service's public profiles. Only the invented publishers of the sample data have one.

import { randomUUID } from 'node:crypto';
import { oncePerService } from '../core/service';

export const community = oncePerService(({ tables }) => {
  const publicProfiles = tables.add({
    name: 'public_profiles',
    owner: 'id',
    isPublic: () => true,
    readOnly: ['id', 'display_name', 'username', 'avatar_url'],
    newRow: () => ({
      id: randomUUID() as string,
      display_name: '',
      username: '',
      avatar_url: null as string | null,
    }),
  });
  const publisher = publicProfiles.insert({ display_name: 'Ines Varga', username: 'ines' });
  return { publicProfiles, publisher };
});
