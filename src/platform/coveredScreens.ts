/**
 * To be imported before any component: from then on what another screen covers keeps the size that it was measured with.
 * Phones lay covered screens out as before; browsers take them out of the page.
 */
export {};
