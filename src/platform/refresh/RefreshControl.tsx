/** Refreshes a list that is pulled down. Goes into its `refreshControl`. */
export { RefreshControl } from 'react-native';
