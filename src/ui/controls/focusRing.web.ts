// One mark for whatever the keyboard has reached, dark enough to be seen on white and on the gold buttons. It lies inside
// the control's edge: outside, the edge of the screen or of a list would cut it off. Links within a text have no edge.
// `:where` lets a control's own style win: `outlineWidth: 0` takes the mark off.
const style = document.createElement('style');
style.textContent = `
  :where(:focus-visible) { outline: 2px solid #95703A; outline-offset: -2px; }
  :where(span:focus-visible) { outline-offset: 2px; }
`;
document.head.append(style);

export {};
