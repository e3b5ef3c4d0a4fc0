import { asRecords, asText } from '@/services/parse';
import { supabase } from '@/services/session/supabase';

/** For tests: rows of the signed-in user, stored as the service would. Gives back their ids. */
export async function storeRows(table: 'chats' | 'messages', rows: object[]): Promise<string[]> {
  const { data } = await supabase.from(table).insert(rows).select('id').throwOnError();
  return asRecords(data, ({ id }) => asText(id) ?? '');
}

/** A time of the same second, by its microseconds. */
export const timeAt = (microsecond: number) =>
  `2026-12-26T10:00:00.${String(microsecond).padStart(6, '0')}+00:00`;
