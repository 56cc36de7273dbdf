// The pictures of the home tab's tiles. A browser fetches each when it is shown.

export const aiIcons = {
  venue: require('../../../assets/ai-icons/ai-book-venue.webp'),
  course: require('../../../assets/ai-icons/ai-training.webp'),
  match: require('../../../assets/ai-icons/ai-find-game.webp'),
  coach: require('../../../assets/ai-icons/ai-coach.webp'),
  group: require('../../../assets/ai-icons/ai-create-game.webp'),
} as const;

/**
 * The keys do not follow the file names: talent shows buddy.webp while buddy shows
 * ball-buddy.webp, and venueDir shows venue.webp. Check the path, not the key, before replacing a
 * picture. The coach tile borrows its picture from aiIcons, so a change there shows in both sets.
 * Each path is written out in full because the bundler finds assets only by literal require calls.
 */
export const entryIcons = {
  club: require('../../../assets/ai-icons/club.webp'),
  community: require('../../../assets/ai-icons/community.webp'),
  venueDir: require('../../../assets/ai-icons/venue.webp'),
  competition: require('../../../assets/ai-icons/competition.webp'),
  shop: require('../../../assets/ai-icons/shop.webp'),
  talent: require('../../../assets/ai-icons/buddy.webp'),
  coach: aiIcons.coach,
  caddy: require('../../../assets/ai-icons/caddy.webp'),
  cheer: require('../../../assets/ai-icons/cheer-baby.webp'),
  assistant: require('../../../assets/ai-icons/assistant-coach.webp'),
  merchant: require('../../../assets/ai-icons/merchant.webp'),
  buddy: require('../../../assets/ai-icons/ball-buddy.webp'),
  motion: require('../../../assets/ai-icons/motion-analysis.webp'),
  note: require('../../../assets/ai-icons/publish-note.webp'),
} as const;
