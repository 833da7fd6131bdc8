/**
 * Turns the drawing's current element into markup, or an empty text without one.
 */
interface Drawing {
  elementRef: { current: Element | null };
}

export const pictureOf = async ({ elementRef: { current } }: Drawing): Promise<string> =>
  current ? new XMLSerializer().serializeToString(current) : '';
