/** What the work gives or, once it has taken that long, what `late` gives. The work itself goes on. */
export const withTimeLimit = <Result, Late>(
  work: Promise<Result>,
  milliseconds: number,
  late: () => Late | Promise<Late>,
): Promise<Result | Late> => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeUp = new Promise<void>((resolve) => {
    timer = setTimeout(resolve, milliseconds);
  });
  return Promise.race([work, timeUp.then(late)]).finally(() => clearTimeout(timer));
};
