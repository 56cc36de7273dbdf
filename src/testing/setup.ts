import './deviceStorage';
import './deviceMedia';

// Hooks are tested without a navigator: a screen has the focus while it is drawn.
jest.mock('expo-router', () => ({
  router: { push: jest.fn(), replace: jest.fn(), back: jest.fn(), canGoBack: jest.fn(() => true) },
  useFocusEffect: (effect: () => void) => require('react').useEffect(effect, [effect]),
  useIsFocused: jest.fn(() => true),
  useNavigation: jest.fn(() => ({
    isFocused: () => true,
    addListener: () => () => {},
    setOptions() {},
    getParent() {},
  })),
  useLocalSearchParams: jest.fn(() => ({})),
}));

// The real one reports to a native part.
jest.mock('@/lib/device/metrics', () => require('@/lib/device/metrics.web'));

// The bundler lists the route files for the app; here the folder is read.
jest.mock('expo-router/_ctx', () => {
  const files: string[] = require('node:fs').readdirSync('src/app', { recursive: true });
  return { ctx: { keys: () => files.filter((file) => /\.tsx?$/.test(file)).map((file) => `./${file}`) } };
});

// This list needs measured sizes, which tests do not have. The plain list takes the same properties.
jest.mock('@shopify/flash-list', () => ({ FlashList: require('react-native').FlatList }));
