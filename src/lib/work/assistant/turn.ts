import { assistantApi } from './api';
import type { WorkAssistantEvent, WorkAssistantRequest } from './types';

/**
 * One question and its answer. A stream that gave neither text nor its end is repeated once without streaming,
 * and that reply is handed over as the done event. Fails when the answer did not come whole.
 */
export async function takeTurn(
  request: WorkAssistantRequest,
  onEvent: (event: WorkAssistantEvent) => void,
): Promise<void> {
  const heard = new Set<WorkAssistantEvent['type']>();
  try {
    await assistantApi.chatStream(request, (event) => {
      heard.add(event.type);
      onEvent(event);
    });
    if (!heard.has('done')) throw new Error('回复中断，请重试');
  } catch (error) {
    if (heard.has('delta') || heard.has('done')) throw error;
    onEvent({ type: 'done', result: await assistantApi.chat(request) });
  }
}
