/** Returns the result of `work`, or that of `late` if `work` takes longer than the time limit. `work` isn't stopped. */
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
