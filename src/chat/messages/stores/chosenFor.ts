import type { Belongings } from '@/chat/composer/data/nextMessage';
import { HARNESS_PRESETS } from '@/models/data/harnessPresets';
import { deviceRecords } from '@/services/deviceRecords';
import { asRecords, asText } from '@/services/parse';

type Chosen = Pick<Belongings, 'preset' | 'skills'>;

/** By message id. The service doesn't return with which preset and skills a message was sent. */
const records = deviceRecords('chosen-for:', { days: 90 });

export function noteChosenFor(messageId: string, { preset, skills }: Chosen) {
  if (preset || skills.length > 0) void records.at(messageId).write({ preset: preset?.id, skills });
}

/** For a message that is sent again, perhaps after a restart. */
export async function readChosenFor(messageId: string): Promise<Chosen | null> {
  const stored = await records.at(messageId).read();
  return (
    stored && {
      preset: HARNESS_PRESETS.find(({ id }) => id === stored.preset) ?? null,
      skills: asRecords(stored.skills, ({ id, name }) => ({
        id: asText(id) ?? '',
        name: asText(name) ?? '',
      })),
    }
  );
}
