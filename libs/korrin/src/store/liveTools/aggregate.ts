import type { CometMessage } from '@korrin/platform/cometd';
import { isCompleted, LiveToolCommand } from './liveTool';

/** Adds the content of a new message to the result so far. */
export type Aggregator<Part, Whole> = (previous?: Whole, part?: Part) => Whole | undefined;

export interface Aggregate<Whole> {
  /** The message that was joined last. */
  message?: CometMessage;
  whole?: Whole;
}

interface Reading<Part> {
  command: LiveToolCommand;
  message?: CometMessage;
  part?: Part;
}

/**
 * Adds a message to the aggregate. At the start of a new run, there is no message, and the aggregate is emptied. Returns the same
 * object if nothing has changed, so that each message counts only once.
 */
export const joinMessage = <Part, Whole>(
  held: Aggregate<Whole>,
  { command, message, part }: Reading<Part>,
  aggregator: Aggregator<Part, Whole>,
): Aggregate<Whole> => {
  const isKnown = held.message === message;
  if (command === LiveToolCommand.stop || isCompleted(message)) {
    // The last message isn't added to the earlier ones. If it's the only message, it is the result.
    return isKnown || held.whole !== undefined ? held : { message, whole: aggregator(undefined, part) };
  }
  if (part === undefined) return isKnown && held.whole === undefined ? held : { message };
  return isKnown ? held : { message, whole: aggregator(held.whole, part) };
};
