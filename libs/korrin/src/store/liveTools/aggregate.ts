import type { CometMessage } from '@korrin/platform/cometd';
import { isCompleted, LiveToolCommand } from './liveTool';

/** Joins what a message brings to what the run has brought so far. */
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

/** The aggregate after a reading; the same object when nothing is new, so that each message counts once. */
export const joinMessage = <Part, Whole>(
  held: Aggregate<Whole>,
  { command, message, part }: Reading<Part>,
  aggregator: Aggregator<Part, Whole>,
): Aggregate<Whole> => {
  const isKnown = held.message === message;
  if (command === LiveToolCommand.stop || isCompleted(message)) {
    // The last message adds nothing to what was gathered before. Where it is the only one, it is the result.
    return isKnown || held.whole !== undefined ? held : { message, whole: aggregator(undefined, part) };
  }
  if (part === undefined) return isKnown && held.whole === undefined ? held : { message };
  return isKnown ? held : { message, whole: aggregator(held.whole, part) };
};
