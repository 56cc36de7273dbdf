// The pictures of the home tab's tiles. A browser fetches each when it is shown.

export const aiIcons = {
  venue: require('../../../assets/ai-icons/ai-book-venue.png'),
  course: require('../../../assets/ai-icons/ai-training.png'),
  match: require('../../../assets/ai-icons/ai-find-game.png'),
  coach: require('../../../assets/ai-icons/ai-coach.png'),
  group: require('../../../assets/ai-icons/ai-create-game.png'),
} as const;

export const entryIcons = {
  club: require('../../../assets/ai-icons/club.png'),
  community: require('../../../assets/ai-icons/community.png'),
  venueDir: require('../../../assets/ai-icons/venue.png'),
  competition: require('../../../assets/ai-icons/competition.png'),
  shop: require('../../../assets/ai-icons/shop.png'),
  talent: require('../../../assets/ai-icons/buddy.png'),
  coach: aiIcons.coach,
  caddy: require('../../../assets/ai-icons/caddy.png'),
  cheer: require('../../../assets/ai-icons/cheer-baby.png'),
  assistant: require('../../../assets/ai-icons/assistant-coach.png'),
  merchant: require('../../../assets/ai-icons/merchant.png'),
  buddy: require('../../../assets/ai-icons/ball-buddy.png'),
  motion: require('../../../assets/ai-icons/motion-analysis.png'),
  note: require('../../../assets/ai-icons/publish-note.png'),
} as const;
