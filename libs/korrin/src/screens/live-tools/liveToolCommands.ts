import { LiveToolCommand } from '@korrin/store/liveTools/liveTool';

/** Returns the command that starts the next run. A live feed reacts only if the command has changed. */
export const nextRun = (command: LiveToolCommand): LiveToolCommand =>
  command === LiveToolCommand.start ? LiveToolCommand.restart : LiveToolCommand.start;
