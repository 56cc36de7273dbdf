jest.mock('expo-video', () => require('./mediaDoubles').video);
jest.mock('expo-audio', () => require('./mediaDoubles').audio);
