import { useState } from 'react';
import { continueReading } from './continueReading';
import type { MessageReading } from './readMessageContent';

/** Reads a reply incrementally while it grows. */
export function useMessageReading(content: string, isStreaming: boolean): MessageReading {
  const [reading, setReading] = useState(() => continueReading(content, isStreaming));
  // A text that was read as complete stays complete until more of it arrives.
  if (reading.content !== content || (reading.isStreaming && !isStreaming)) {
    setReading(continueReading(content, isStreaming, reading));
  }
  return reading.result;
}
