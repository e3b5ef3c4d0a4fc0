/**
 * How a response ended: `rest` is what came after the last line break, and `isLost` tells whether the
 * connection broke.
 */
export type LinesEnd = { rest: string; isLost: boolean };

/**
 * Calls `onLines` with the complete lines of a response as they arrive, sometimes with an empty list. Rejects only if
 * `onLines` throws, and not if the connection is lost.
 */
export async function readLines(response: Response, onLines: (lines: string[]) => void): Promise<LinesEnd> {
  const reader = response.body?.getReader();
  const decoder = new TextDecoder();
  // The parts of a line that isn't complete yet. They are joined only once, because a line may contain a whole
  // document.
  let incompleteLine: string[] = [];

  for (;;) {
    const chunk = await reader?.read().catch(() => null);
    if (!chunk || chunk.done) return { rest: incompleteLine.join(''), isLost: chunk === null };

    const lines = decoder.decode(chunk.value, { stream: true }).split('\n');
    const rest = lines.pop() ?? '';
    if (lines.length > 0) {
      lines[0] = incompleteLine.join('') + lines[0];
      incompleteLine = [];
    }
    incompleteLine.push(rest);
    onLines(lines);
  }
}
