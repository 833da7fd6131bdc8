import { ActionSheet } from '@korrin/components/newer/ContentSheet';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Input } from '@korrin/design/Input';
import { outsideSites } from '@korrin/domain/outsideSites';
import { hostIn } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { type Ref, useState } from 'react';
import { type PingTarget, PingTest } from './PingTest';

const t = makeTranslator({ scope: 'TEST_CONNECTION' });

/** The host that stands for the cloud itself. Devices have a separate command to ping the cloud. */
const DEFAULT_WEBSITE = new URL(outsideSites.webApp).host;

const targetOf = (website: string): PingTarget | undefined => {
  const host = hostIn(website);
  if (host === DEFAULT_WEBSITE) return { name: I18n.t('TAVRIN_LUMO') };
  return host ? { name: host, host } : undefined;
};

interface TestConnectionBottomSheetProps {
  ref?: Ref<BottomSheetMethods>;
  /** The id that the console uses for the device. */
  deviceId: string;
}

/** Lets a device ping the cloud or a website, and shows how long the responses take. */
export const TestConnectionBottomSheet = ({ ref, deviceId }: TestConnectionBottomSheetProps) => {
  const [website, setWebsite] = useState(DEFAULT_WEBSITE);
  return (
    <ActionSheet ref={ref} title={t('TITLE')}>
      {() => (
        <PingTest deviceId={deviceId} target={targetOf(website)} text={t('TEST_CONNECTION')}>
          <Input
            label={t('CUSTOM_WEBSITE_INPUT.TITLE')}
            helperText={t('CUSTOM_WEBSITE_INPUT.EXAMPLE')}
            autoCapitalize="none"
            autoCorrect={false}
            value={website}
            onChangeText={setWebsite}
          />
        </PingTest>
      )}
    </ActionSheet>
  );
};
