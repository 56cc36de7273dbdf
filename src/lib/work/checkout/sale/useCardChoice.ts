/*
 * Keeps what staff tapped and typed in the first step of a sale, and derives from it on each
 * render what is really offered. The stores are settled first, then the shelf for the selling
 * store, then the form for the resolved item. The stored choice is only a wish, which the shelf
 * replaces with the first option when it is not offered. Before the sale moves on, hold must write
 * the resolved store and item back into state, since isHeld compares the two.
 */
import { useState } from 'react';

import { useStateOf } from '@/lib/load/useStateOf';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import * as salesApi from '@/lib/work/facades/salesApi';
import { useOptionKeyword } from '@/lib/work/kit/useOptionKeyword';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

import { cardSellDefaults, USUAL_OPENING, type CardSellForm, type Opening } from './pricing';
import { onSale, saleStores, shelfOf, type Catalogue, type ShelfChoice } from './shelf';
import type { Buyer } from './useBuyer';

const NOTHING: Catalogue = { items: [], packages: [], projects: [] };

/**
 * The three lists arrive together or not at all: one failed request fails the whole catalogue.
 */
async function loadCatalogue(): Promise<Catalogue> {
  const [items, packages, projects] = await Promise.all([
    salesApi.cardTypesOnSale(),
    salesApi.cardPackages(),
    salesApi.projectTypes(),
  ]);
  return onSale({ items, packages, projects });
}

function useSaleStores(chosenId: number | null) {
  const stadiums = useWorkStore((s) => s.stadiums);
  const allowedIds = useWorkStore((s) => s.access?.stadiumIds);
  const portal = useWorkStore((s) => s.portal);
  const activeId = useWorkStore((s) => s.stadiumId);
  const homeId = useWorkStore(
    (s) => s.access?.defaultStadiumId ?? selectActiveAccount(s)?.defaultStadiumId ?? null,
  );
  const load = useStadiumsLoad();
  const workplace = { stadiums, allowedIds, portal, activeId, homeId };
  // A reload does not count as loading while stores are already known, so the list stays in view.
  const loading = load.loading && stadiums.length === 0;
  return { ...saleStores(workplace, chosenId), homeId, load, loading };
}

export type CardChoice = ReturnType<typeof useCardChoice>;

/** The first step of a sale: the store, the card item, and the terms on which the buyer gets it. */
export function useCardChoice({ replacements }: Buyer) {
  const [storeId, setStoreId] = useState<number | null>(null);
  const [choice, setChoice] = useState<ShelfChoice>({ category: 1 });
  // A price is agreed with one buyer.
  const [edited, setEdited] = useStateOf<{ itemId: number; form: CardSellForm } | null>(replacements, null);
  // Kept apart from the edited form so that the opening survives a change of item; only a new
  // category resets it.
  const [opening, setOpening] = useState(USUAL_OPENING);

  const stores = useSaleStores(storeId);
  const catalogue = useWorkQuery(loadCatalogue, [], { cached: true });
  const shelf = shelfOf(catalogue.data ?? NOTHING, stores.store, choice);
  const { item, projectId, chosenPackage } = shelf;
  const [search, setSearch] = useOptionKeyword([shelf.category, projectId, chosenPackage?.id].join());
  // Edits apply only to the item they were made for, and another item starts from its defaults.
  // The opening is spread last and wins over both.
  const form = item && { ...(edited?.itemId === item.id ? edited.form : cardSellDefaults(item)), ...opening };

  return {
    stores,
    catalogue,
    shelf,
    item,
    form,
    search,
    setSearch,
    chooseStore(id: number) {
      // Tapping the current store again must not drop the package and item that a real change of
      // store clears.
      if (id === stores.store?.id) return;
      setStoreId(id);
      setChoice({ category: choice.category, projectId: choice.projectId });
    },
    chooseCategory(category: number) {
      setChoice({ category });
      setSearch('');
      setEdited(null);
      setOpening(USUAL_OPENING);
    },
    chooseProject: (id: number) => setChoice({ category: choice.category, projectId: id }),
    choosePackage(id: number) {
      // Tapping the open package again keeps the chosen item.
      if (id !== chosenPackage?.id) setChoice({ ...choice, packageId: id, itemId: undefined });
    },
    chooseItem: (itemId: number) => setChoice({ ...choice, itemId }),
    edit(fields: Partial<CardSellForm>) {
      // Opening fields passed here would be overwritten when the form is next derived, so they go
      // through open instead.
      if (item && form) setEdited({ itemId: item.id, form: { ...form, ...fields } });
    },
    open: (fields: Partial<Opening>) => setOpening({ ...opening, ...fields }),
    /** Holds the store and item that are shown, though another store may become the usual one, or an item the first. */
    hold() {
      // If nothing was tapped and home store 2 is shown, the stored id goes from null to 2 here.
      setStoreId(stores.store?.id ?? null);
      setChoice({
        category: shelf.category ?? choice.category,
        projectId: projectId ?? undefined,
        packageId: chosenPackage?.id,
        itemId: item?.id,
      });
    },
    /** False once something else has taken the place of what was held. */
    isHeld: stores.store?.id === storeId && item?.id === choice.itemId,
  };
}
