/*
 * Builds the links to a team and to an order, with both ids turned into text as route params.
 */
import type { Href } from 'expo-router';

const hrefTo =
  (pathname: string) =>
  ({ id, groupBuyId }: { id: number; groupBuyId: number }): Href => ({
    pathname,
    params: { id: String(id), groupBuyId: String(groupBuyId) },
  });

export const teamHref = hrefTo('/work/store/group-buy-detail');
export const groupOrderHref = hrefTo('/work/store/group-buy-order');
