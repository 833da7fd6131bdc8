// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { UseFormReturn } from 'react-hook-form';
import { afterEach, expect, it, vi } from 'vitest';
import { Form, useForm } from '.';

// Two mounted screens would both hold a NAME field, and `getByTestId` fails on more than one
// match.
afterEach(cleanup);

interface Values {
  name: string;
  isOn: boolean;
}

/**
 * Screen puts its form here on each render, so that a test can read values and start a validation
 * from outside React.
 */
const held: { form?: UseFormReturn<Values> } = {};
const values = () => held.form?.getValues();
/**
 * Validates without a submit. `act` waits for the resulting renders, so the error line is already
 * in the DOM, or gone from it, when a test looks.
 */
const validate = () => act(async () => void (await held.form?.trigger()));

const Screen = ({ isSilent, onValueChange }: { isSilent?: boolean; onValueChange?: () => void }) => {
  const form = useForm<Values>({
    defaultValues: { name: '', isOn: false },
    context: { disableErrorNotification: isSilent },
  });
  held.form = form;
  return (
    <Form {...form}>
      <Form.Input name="name" rules={{ required: 'A name, please' }} testID="NAME" />
      <Form.Checkbox name="isOn" testID="ON" onValueChange={onValueChange}>
        On
      </Form.Checkbox>
    </Form>
  );
};

it('tells the error of a field until the field is right', async () => {
  render(<Screen />);
  await validate();
  expect(screen.queryByText('A name, please')).not.toBeNull();
  await act(async () => void fireEvent.change(screen.getByTestId('NAME'), { target: { value: 'Bar' } }));
  await validate();
  expect(screen.queryByText('A name, please')).toBeNull();
  expect(values()?.name).toBe('Bar');
});

it('keeps silent if the form says so', async () => {
  render(<Screen isSilent />);
  await validate();
  expect(screen.queryByText('A name, please')).toBeNull();
});

it('changes the field before it tells the screen', () => {
  // This check runs inside the callback, so it sees the form as it is at the moment of the call.
  // The count below proves that the callback ran at all.
  const onValueChange = vi.fn(() => expect(values()?.isOn).toBe(true));
  render(<Screen onValueChange={onValueChange} />);
  fireEvent.click(screen.getByTestId('ON'));
  expect(onValueChange).toHaveBeenCalledOnce();
});
