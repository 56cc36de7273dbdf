import type { CreateAudioPlayer } from './audio.types';

/** A page is heard in the background too. */
export const onSilenced =
  (_listener: () => void): (() => void) =>
  () => {};

/** A page has no say in this. */
export async function playEvenWhenSilent(): Promise<void> {}

export const createAudioPlayer: CreateAudioPlayer = (uri, onStatus) => {
  const element = new Audio(uri);
  let released = false;

  function report({ finished = false, failed = false } = {}) {
    if (!released) {
      const { paused, currentTime } = element;
      onStatus({ playing: !paused && !failed, position: currentTime, finished, paused, failed });
    }
  }
  element.onplay = element.onpause = element.ontimeupdate = () => report();
  element.onended = () => report({ finished: true });
  element.onerror = () => report({ failed: true });

  return {
    play() {
      // It also rejects when a pause overtakes it, and on a bad source, which is reported above.
      element.play().catch((error: DOMException) => {
        if (error.name === 'NotAllowedError') report({ failed: true });
      });
    },
    pause: () => element.pause(),
    release() {
      released = true;
      element.removeAttribute('src');
      element.load();
    },
  };
};
