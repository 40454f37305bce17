// One mark for whatever the keyboard has reached, dark enough to be seen on white and on the gold buttons.
// `:where` lets a control's own style win: `outlineWidth: 0` takes the mark off.
const style = document.createElement('style');
style.textContent = ':where(:focus-visible) { outline: 2px solid #95703A; outline-offset: 2px; }';
document.head.append(style);

export {};
