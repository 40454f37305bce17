/** The mouse wheel scrolls what lies under the layer. */
export const passWheel = {
  onWheel({ clientX, clientY, deltaX, deltaY }: WheelEvent) {
    document.elementsFromPoint(clientX, clientY).find(isScrollable)?.scrollBy(deltaX, deltaY);
  },
};

const isScrollable = (element: Element) =>
  element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);
