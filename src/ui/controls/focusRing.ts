// Phones draw their own focus marks; browsers get one from `focusRing.web.ts`.
export {};
