/** Where a text that is cut gets its dots. */
export const EllipsizeMode = { head: 'head', middle: 'middle', tail: 'tail' } as const;
/**
 * Type and object share a name, so one import serves for both.
 */
export type EllipsizeMode = (typeof EllipsizeMode)[keyof typeof EllipsizeMode];

export const arrowDirection = { arrowDown: 'arrowDown', arrowRight: 'arrowRight' } as const;
export type ArrowDirection = (typeof arrowDirection)[keyof typeof arrowDirection];

export const ROW_SPACINGS = { listRow: { bottomPadding: 12 } } as const;

/**
 * Compare with these constants rather than with typed-out texts: `isSelected` stands for
 * `SELECTED`, without the `IS_` that the other two have.
 */
export const NESTED_TABLE_MODAL_ROWTYPE = {
  isParent: 'IS_PARENT',
  isSelected: 'SELECTED',
  isSelectedParent: 'IS_SELECTED_PARENT',
} as const;
export type NestedRowType = (typeof NESTED_TABLE_MODAL_ROWTYPE)[keyof typeof NESTED_TABLE_MODAL_ROWTYPE];
