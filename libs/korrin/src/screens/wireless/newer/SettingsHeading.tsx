import { Box } from '@korrin/design/Box';
import { Heading, Text } from '@korrin/design/Text';

/** What a screen of settings is called, and what it is for. */
export const SettingsHeading = ({ title, text }: { title: string; text: string }) => (
  <>
    <Box bottomDividerBorder paddingBottom="xs">
      <Heading>{title}</Heading>
    </Box>
    <Text>{text}</Text>
  </>
);
