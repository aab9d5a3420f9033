// The large packages of the first screen. They ask the host for nothing, so they run while it loads.
import '@tanstack/react-query';
import 'expo-router/build/qualified-entry';
import 'expo-router/build/renderRootComponent';
import 'react-native-reanimated';
import 'react-native-svg';
