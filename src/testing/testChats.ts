import { asRecords, asText } from '@/services/parse';
import { supabase } from '@/services/session/supabase';

/** For tests: stores rows for the signed-in user, as the service would. Returns their ids. */
export async function storeRows(table: 'chats' | 'messages', rows: object[]): Promise<string[]> {
  const { data } = await supabase.from(table).insert(rows).select('id').throwOnError();
  return asRecords(data, ({ id }) => asText(id) ?? '');
}

/** Returns a time that differs only in its microseconds. */
export const timeAt = (microsecond: number) =>
  `2026-12-26T10:00:00.${String(microsecond).padStart(6, '0')}+00:00`;
