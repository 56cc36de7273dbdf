import { useIsFocused, useNavigation } from 'expo-router';
import { createContext, useContext } from 'react';
import { createStore, useStore } from 'zustand';

/** False for a pane that lies under another one, which the router knows nothing of, and for a closed screen. */
export const OnTopContext = createContext(createStore(() => true));

export const useOnTop = () => useStore(useContext(OnTopContext));

/** Whether the user is looking at this screen: nothing was opened above it, in the window or in its pane. */
export function useIsShown(): boolean {
  const focused = useIsFocused();
  return useOnTop() && focused;
}

/** Asks at any moment whether the screen is shown, also for a row or a sheet that has gone by then. */
export function useAskShown(): () => boolean {
  const screen = useNavigation();
  const onTop = useContext(OnTopContext);
  return () => screen.isFocused() && onTop.getState();
}

/** Takes a step while the screen is shown: at once, or when the user is back; never once it was closed. */
export function useWhenShown(): (step: () => unknown) => unknown {
  const screen = useNavigation();
  const onTop = useContext(OnTopContext);
  const isShown = useAskShown();

  return (step) => {
    if (isShown()) return step();
    const stops = [screen.addListener('focus', retry), onTop.subscribe(retry)];
    function retry() {
      if (!isShown()) return;
      stops.forEach((stop) => stop());
      step();
    }
  };
}
