const held = new Set<string>();

/** Takes sole charge of something stored, until the returned function is called. Null while somebody else has it. */
export async function takeExclusively(name: string): Promise<(() => void) | null> {
  if (held.has(name)) return null;
  held.add(name);
  return () => void held.delete(name);
}
