/** To be imported before any component: from then on iOS draws every paragraph to its end. All others do so anyway. */
export {};
