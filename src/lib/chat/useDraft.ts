import { useEffect, useState } from 'react';
import { createStore, useStore } from 'zustand';

import { chatStorage } from './chatStorage';
import type { ChatTarget } from './types';

const SAVE_DELAY_MS = 300;

function createDraft(target: ChatTarget) {
  const stored = chatStorage('draft', target);
  const store = createStore(() => '');
  let unsaved: ReturnType<typeof setTimeout> | undefined;

  function save() {
    if (unsaved === undefined) return;
    clearTimeout(unsaved);
    unsaved = undefined;
    const text = store.getState();
    void (text ? stored.setText(text) : stored.remove());
  }

  return {
    store,
    open() {
      void stored.getText().then((text) => store.setState((typed) => typed || (text ?? '')));
      return save;
    },
    setText(next: string | ((text: string) => string)) {
      store.setState(next);
      clearTimeout(unsaved);
      unsaved = setTimeout(save, SAVE_DELAY_MS);
    },
  };
}

/** The unsent text of one conversation. It is stored shortly after each change, and at once on leaving. */
export function useDraft(target: ChatTarget) {
  const [{ store, open, setText }] = useState(() => createDraft(target));
  useEffect(() => open(), [open]);
  return [useStore(store), setText] as const;
}
