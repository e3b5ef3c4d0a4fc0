/** How a response ended: with what stood behind its last line break, and by a lost connection or not. */
export type LinesEnd = { rest: string; isLost: boolean };

/**
 * Hands over the lines of a response as its bytes arrive; there may be none yet in what arrived. The
 * promise fails only when `onLines` does: a lost connection is a way to end.
 */
export async function readLines(response: Response, onLines: (lines: string[]) => void): Promise<LinesEnd> {
  const reader = response.body?.getReader();
  const decoder = new TextDecoder();
  // In the pieces that arrived, and joined once: a line may hold a whole document.
  let openLine: string[] = [];

  for (;;) {
    const chunk = await reader?.read().catch(() => null);
    if (!chunk || chunk.done) return { rest: openLine.join(''), isLost: chunk === null };

    const lines = decoder.decode(chunk.value, { stream: true }).split('\n');
    const rest = lines.pop() ?? '';
    if (lines.length > 0) {
      lines[0] = openLine.join('') + lines[0];
      openLine = [];
    }
    openLine.push(rest);
    onLines(lines);
  }
}
