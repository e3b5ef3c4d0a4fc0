export type ReceivedFrame = { type: string; eventId?: number; [field: string]: unknown };

/** For tests: yields the events of a reply as they arrive. The marker at the end has the type "[DONE]". */
export async function* readFrames(response: Response): AsyncGenerator<ReceivedFrame> {
  const decoder = new TextDecoder();
  const reader = response.body?.getReader();
  let unread = '';
  for (;;) {
    const piece = await reader?.read();
    if (!piece || piece.done) return;
    const events = (unread + decoder.decode(piece.value, { stream: true })).split('\n\n');
    unread = events.pop() ?? '';
    for (const event of events) {
      const [, id, data = ''] = /^(?:id: (\d+)\n)?data: (.*)$/s.exec(event) ?? [];
      if (data === '[DONE]') yield { type: data };
      else if (data) yield { ...JSON.parse(data), ...(id && { eventId: Number(id) }) };
    }
  }
}
