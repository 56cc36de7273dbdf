/**
 * Takes the browser's back button away from the router. Answers how to give it back.
 * A browser grants this once after each touch of the page, and only if it has the Navigation API.
 */
export function takeBackKey(onPress: () => void): () => void {
  if (typeof navigation === 'undefined') return () => {};

  function onNavigate(event: NavigateEvent) {
    const isOneBack =
      event.navigationType === 'traverse' && event.destination.index + 1 === navigation.currentEntry?.index;
    if (!isOneBack || !event.userInitiated || !event.cancelable) return;
    event.preventDefault();
    onPress();
  }
  navigation.addEventListener('navigate', onNavigate);
  return () => navigation.removeEventListener('navigate', onNavigate);
}
