import { router, useNavigation, type Href } from 'expo-router';

/**
 * Leads from a screen that has done its work to the one that shows it. Whoever has left meanwhile may be in the middle
 * of something else: that stays, and lies beneath.
 */
export function useLeadOn(): (href: Href, leave?: (href: Href) => void) => void {
  const screen = useNavigation();
  return (href, leave = router.dismissTo) => (screen.isFocused() ? leave(href) : router.navigate(href));
}
