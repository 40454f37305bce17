/** To be imported before any component: from then on Android sets its own font in every weight. All others do so anyway. */
export {};
