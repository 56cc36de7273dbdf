// What the device remembers of voice messages: which were heard, and what they say.

import { create } from 'zustand';

import { record, texts } from '@/lib/read/fields';
import { onSignOut } from '@/lib/session/signOut';

import { transcribeVoice } from './api';
import { chatStorage } from './chatStorage';
import { mediaOf, type Transcript } from './rules';
import type { ChatMessage } from './types';

const KEPT = { playedIds: 500, transcripts: 300 };

interface VoiceNotes {
  playedIds: string[];
  /** By the recording's address. */
  transcripts: Partial<Record<string, Transcript>>;
}

export const useVoiceNotes = create<VoiceNotes>(() => ({ playedIds: [], transcripts: {} }));

onSignOut(() => useVoiceNotes.setState(useVoiceNotes.getInitialState()));

/** Earlier versions stored the bare text. */
function parseTranscript(stored: unknown): Transcript | undefined {
  const { text, collapsed } =
    typeof stored === 'string' ? { text: stored, collapsed: false } : record(stored);
  return typeof text === 'string' ? { text, collapsed: Boolean(collapsed) } : undefined;
}

export async function loadVoiceNotes(): Promise<void> {
  const [played, stored] = await Promise.all([
    chatStorage('voiceplayed').getJson(),
    chatStorage('transcripts').getJson(),
  ]);
  const entries = Object.entries(record(stored)).map(([url, entry]) => [url, parseTranscript(entry)]);
  useVoiceNotes.setState(({ playedIds, transcripts }) => ({
    playedIds: [...new Set([...texts(played), ...playedIds])],
    transcripts: { ...Object.fromEntries(entries), ...transcripts },
  }));
}

export function markPlayed(id: string): void {
  const { playedIds } = useVoiceNotes.getState();
  if (playedIds.includes(id)) return;
  useVoiceNotes.setState({ playedIds: [...playedIds, id] });
  void chatStorage('voiceplayed').setJson([...playedIds, id].slice(-KEPT.playedIds));
}

const transcriptOf = (url: string) => useVoiceNotes.getState().transcripts[url];

const show = (url: string, transcript: Transcript | undefined) =>
  useVoiceNotes.setState(({ transcripts }) => ({ transcripts: { ...transcripts, [url]: transcript } }));

function keep(url: string, transcript: Transcript) {
  show(url, transcript);
  const entries = Object.entries(useVoiceNotes.getState().transcripts).filter(([, entry]) => entry?.text);
  void chatStorage('transcripts').setJson(Object.fromEntries(entries.slice(-KEPT.transcripts)));
}

export function foldTranscript(message: ChatMessage, collapsed: boolean): void {
  const text = transcriptOf(mediaOf(message))?.text;
  if (text) keep(mediaOf(message), { text, collapsed });
}

export async function transcribe(message: ChatMessage): Promise<void> {
  const url = mediaOf(message);
  if (!url) return;
  if (transcriptOf(url)?.text) return foldTranscript(message, false);
  markPlayed(message.id);
  show(url, { text: '', collapsed: false, loading: true });
  try {
    const text = await transcribeVoice(url);
    // The entry is gone when the member has signed out meanwhile.
    if (transcriptOf(url)) keep(url, { text, collapsed: false });
  } catch (error) {
    show(url, undefined);
    throw error;
  }
}
