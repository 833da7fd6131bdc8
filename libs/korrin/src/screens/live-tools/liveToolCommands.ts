import { LiveToolCommand } from '@korrin/store/liveTools/liveTool';

/** The command that begins a run after this one: a feed acts only on a command that changes. */
export const nextRun = (command: LiveToolCommand): LiveToolCommand =>
  command === LiveToolCommand.start ? LiveToolCommand.restart : LiveToolCommand.start;
