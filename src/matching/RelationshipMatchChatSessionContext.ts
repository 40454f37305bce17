import { createContext } from 'react';

/** The visit to the matches that a screen belongs to; empty outside of one. */
export const RelationshipMatchChatSessionContext = createContext('');
