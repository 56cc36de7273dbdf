jest.mock('expo-video', () => require('./mediaDoubles').video);
jest.mock('expo-audio', () => require('./mediaDoubles').audio);

// A phone on which the app may not ask where it is.
jest.mock('expo-location/next', () => ({
  Location: { getForegroundPermissions: async () => ({ granted: false }) },
  LocationProfile: {},
}));
