/*
 * Shapes assistant messages for the client, either as the reply to a request or as an entry in a
 * conversation. Both forms draw on one helper for what comes with the text, so they cannot drift
 * apart; the entry nests it under `meta`.
 */
import { isoText } from '../../core/clock.ts';
import type { Message, Proposal } from './records.ts';

export const proposalToWire = ({ id, label, summary, status, error }: Proposal, messageId: number) => ({
  id,
  label,
  summary,
  status,
  error,
  messageId,
});

/**
 * A message holds one proposal at most, yet it is sent as a list. Without a proposal the field is
 * undefined, not an empty list.
 */
const enclosuresOf = ({ id, proposal, traces, navigate }: Message) => ({
  proposals: proposal && [proposalToWire(proposal, id)],
  traces,
  navigate,
});

export const replyToWire = (message: Message) => ({
  conversationId: message.conversationId,
  messageId: message.id,
  reply: message.content,
  ...enclosuresOf(message),
});

export const messageToWire = (message: Message) => ({
  id: message.id,
  role: message.role,
  content: message.content,
  meta: { ...enclosuresOf(message), actionResult: message.outcome && { status: message.outcome } },
  createdAt: isoText(message.at),
});
