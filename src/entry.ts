import 'expo-router/entry';

// The browser build fetches each route when it is opened. These three make up the first screen,
// and would otherwise arrive one after the other.
import './app/_layout';
import './app/(tabs)/_layout';
import './app/(tabs)/index';
