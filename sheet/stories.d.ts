// Made by bundle.mjs from the story files that were asked for.
declare module 'sheet-stories' {
  export const families: { family: string; stories: import('./story').Story[] }[];
}
