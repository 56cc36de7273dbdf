import { router, useNavigation, type Href } from 'expo-router';

/**
 * For a screen that has done its work: opens the one that shows the result. If the user has gone on to another screen
 * meanwhile, that one stays open beneath the result.
 */
export function useLeadOn(): (href: Href, leave?: (href: Href) => void) => void {
  const screen = useNavigation();
  return (href, leave = router.dismissTo) => (screen.isFocused() ? leave(href) : router.navigate(href));
}
