/** The businesses that have claimed their listed venues. One venue of the featured one sells online, the others do not yet. */
export const LISTED_CLUB = { featured: 3, swimming: 4 } as const;
