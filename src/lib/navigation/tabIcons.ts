/** The tabs' symbols as pictures. The tab bar itself draws glyphs. */
export const tabIcons = {
  home: {
    active: require('../../../assets/tabbar/active-home.png'),
    inactive: require('../../../assets/tabbar/inactive-home.png'),
  },
  discover: {
    active: require('../../../assets/tabbar/active-discover.png'),
    inactive: require('../../../assets/tabbar/inactive-discover.png'),
  },
  ai: {
    active: require('../../../assets/tabbar/active-ai-ball.png'),
    inactive: require('../../../assets/tabbar/inactive-ai-ball.png'),
  },
  message: {
    active: require('../../../assets/tabbar/active-message.png'),
    inactive: require('../../../assets/tabbar/inactive-message.png'),
  },
  profile: {
    active: require('../../../assets/tabbar/active-profile.png'),
    inactive: require('../../../assets/tabbar/inactive-profile.png'),
  },
} as const;
