/** The main agent. Conversations about a profile, a day or a match are its own, whichever agent the chat shows. */
export const QUILMAR_AGENT_ID = 'quilmar';
export const QUILMAR_TIME_AGENT_ID = 'quilmar-time';
export const QUILMAR_WUXING_AGENT_ID = 'quilmar-wuxing';

/** Whether the agent does one thing alone: such agents greet in their own way, and no list offers them. */
export const isDedicatedAgent = (agentId: string | null | undefined): boolean =>
  agentId === QUILMAR_TIME_AGENT_ID || agentId === QUILMAR_WUXING_AGENT_ID;
