import { Dimensions } from 'react-native';

/** The widest question bubble of the chat. Taken once: bubbles keep their shape when the window changes. */
export const MAX_BUBBLE_WIDTH = 0.8 * Dimensions.get('window').width;
