export { appStateEvents } from './appState.native';
