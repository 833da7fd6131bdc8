import { getLimitByIndex, TRAFFIC_SHAPING_USAGE_INCREMENTS } from '@korrin/domain/shaping';
import { formatPerSecond } from '@korrin/domain/traffic';
import { useWatch } from 'react-hook-form';
import { Card } from '../Card';
import { FormSlider } from '../form/Form';
import { Text } from '../Text';

/** The form values that this card needs: the index of the chosen limit. */
export interface LimitUsageCardValues {
  limitIndex: number | undefined;
}

interface LimitUsageCardProps {
  title: string;
  disabled?: boolean;
}

const textOf = (index: number | undefined): string => formatPerSecond(getLimitByIndex(index));

/** A slider for the allowed traffic. Must be inside a form. */
export const LimitUsageCard = ({ title, disabled }: LimitUsageCardProps) => {
  const limitIndex = useWatch<LimitUsageCardValues, 'limitIndex'>({ name: 'limitIndex' });
  return (
    <Card>
      <Card.Header title={title} rightAccessory={<Text>{textOf(limitIndex)}</Text>} />
      {/* The labels of the first and the last step reach beyond the slider, so it needs space on both sides. */}
      <Card.Content paddingHorizontal="sm">
        <FormSlider
          name="limitIndex"
          aria-label={title}
          minimumValue={0}
          maximumValue={TRAFFIC_SHAPING_USAGE_INCREMENTS}
          step={1}
          disabled={disabled}
          valueFormatter={textOf}
        />
      </Card.Content>
    </Card>
  );
};
