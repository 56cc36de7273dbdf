/** The businesses that have claimed their listed venues, but sell nothing online yet. */
export const LISTED_CLUB = { featured: 3, swimming: 4 } as const;
