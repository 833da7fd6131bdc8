import { useForm, useWatch } from '@korrin/design/form';
import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { failedOf, type Reading } from '@korrin/domain/readings';
import { changedFields, isSameContent } from '@korrin/domain/sameContent';
import { I18n } from '@korrin/i18n/translator';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { FieldValues, UseFormReturn } from 'react-hook-form';
import { useOfferRetry } from './useOfferRetry';

interface EditorOptions<Draft extends FieldValues> {
  /** The fields being edited, as the cloud has them; `undefined` while loading. */
  stored: Draft | undefined;
  /**
   * The queries, or the `useReading`, that `stored` comes from. Nothing can be saved until all of them have succeeded. If one
   * fails, the user is told and can retry. Leave this out only if the screen before has already read everything.
   */
  reading?: Reading | readonly Reading[];
  /** Returns an error text if the draft must not be saved. Fields of a `<Form>` may have `rules` as well. */
  check?: (draft: Draft) => string | undefined;
  /** Must reject on failure, as `mutateAsync` and the actions of the store do. `changes` contains only the changed fields. */
  save: (draft: Draft, changes: Partial<Draft>) => Promise<unknown>;
  /** The user may save without changing anything, for example a new item with its default values. */
  savesUnchanged?: boolean;
  /** Shows why a save has failed. Default: an alert. */
  tellFailure?: (failure: unknown) => unknown;
}

export interface Editor<Draft extends FieldValues> {
  /** What the screen shows: the stored fields with the user's changes; `undefined` while loading. */
  draft: Draft | undefined;
  edit: (changes: Partial<Draft>) => void;
  /** Saves the draft, and returns whether that succeeded. After a failure, the user is told, and the draft is kept. */
  save: () => Promise<boolean>;
  /** Saves a toggle as soon as the user presses it. After a failure, the toggle moves back and the settings are read again. */
  apply: (changes: Partial<Draft>) => Promise<boolean>;
  /** Drops the user's changes. */
  reset: () => void;
  isChanged: boolean;
  canSave: boolean;
  isSaving: boolean;
  /** True while the settings are read for the first time, or saved. */
  isPending: boolean;
  /** The draft as a form, for fields of the newer layout: `<Form {...editor.form}><Form.Input name="vlan" /></Form>`. */
  form: UseFormReturn;
}

/** Removes the data, so that a failed refetch counts as failed: old data may be shown, but must not be written back. */
const withoutData = ({ isSuccess, isFetching, isPaused, error, refetch }: Reading): Reading => ({
  isSuccess,
  isFetching,
  isPaused,
  error,
  refetch,
});

/** The longest time that a save waits for the settings to be read. */
const LONGEST_READING = 30 * MS_IN_A_SECOND;

/** Resolves after the cache has passed new data to the screens. */
const nextTask = () => new Promise((resolve) => setTimeout(resolve));

/** Returns a function that waits until `isGoingOn` changes or the screen is closed. */
const useEnd = (isGoingOn: boolean): (() => Promise<void>) => {
  const waiting = useRef<(() => void)[]>([]);
  useEffect(
    () => () => {
      for (const goOn of waiting.current.splice(0)) goOn();
    },
    [isGoingOn],
  );
  return () => new Promise((resolve) => waiting.current.push(resolve));
};

/**
 * Holds the changes that a user makes to some settings until they are saved. When the settings are read again, what the user
 * has changed stays and the other fields follow. `useEditorHeader` gives the header its buttons.
 */
export const useEditor = <Draft extends FieldValues>({
  stored,
  reading = [],
  check,
  save: write,
  savesUnchanged = false,
  tellFailure = showFailure,
}: EditorOptions<Draft>): Editor<Draft> => {
  // The form has the fields of `stored` and no others, so its values are a `Draft`.
  const form = useForm<FieldValues>({ defaultValues: stored });
  const values = useWatch({ control: form.control }) as Draft;
  const currentValues = () => form.getValues() as Draft;
  const { isSubmitted } = form.formState;
  const edit = (changes: Partial<Draft>) => {
    for (const [name, value] of Object.entries(changes))
      form.setValue(name, value, { shouldValidate: isSubmitted });
  };

  const [base, setBase] = useState(stored);
  const follow = useEffectEvent((next: Draft) => {
    // Clear the fields that the cloud no longer has. Otherwise they would count as changed by the user.
    const gone = Object.keys(base ?? {}).filter((name) => !(name in next));
    edit({
      ...Object.fromEntries(gone.map((name) => [name, undefined])),
      ...next,
      ...(base && changedFields(currentValues(), base)),
    });
    setBase(next);
  });
  useLayoutEffect(() => {
    if (stored && !isSameContent(stored, base)) follow(stored);
  }, [stored, base]);
  /** Shows the stored values of the fields that were sent, unless the user has changed them again since then. */
  const showStored = useEffectEvent((sent: Partial<Draft>) => {
    const current = currentValues();
    const isShown = (name: string) => name in sent && isSameContent(current[name], sent[name]);
    edit(
      Object.fromEntries(Object.entries(stored ?? {}).filter(([name]) => isShown(name))) as Partial<Draft>,
    );
  });

  const readings = [reading].flat() as Reading[];
  const [isRead, setIsRead] = useState(false);
  if (!isRead && readings.every(({ isSuccess, isFetching }) => isSuccess && !isFetching)) setIsRead(true);
  const isBeingRead = !isRead && readings.some(({ isFetching }) => isFetching);
  const unread = isRead ? [] : readings.map(withoutData);
  const offerRetry = useOfferRetry(unread);

  // A second press can come before the next render, so the state alone isn't enough.
  const isBusy = useRef(false);
  const [isSaving, setIsSaving] = useState(false);
  const attempt = async (work: (before: Draft) => Promise<Draft | undefined>, switched?: Partial<Draft>) => {
    // The user may try to save settings that could not be read. Offer to read them again.
    offerRetry();
    if (isBusy.current || !isRead || !base) return false;
    isBusy.current = true;
    setIsSaving(true);
    let saved: Draft | undefined;
    let failure: { reason: unknown } | undefined;
    try {
      saved = await work(base);
    } catch (reason) {
      failure = { reason };
    }
    await nextTask();
    const sent = switched ?? saved;
    if (sent) showStored(sent);
    // The cloud may have saved the change although its response was lost. Read again what it has stored.
    if (switched && failure && !isSessionEnd(failure.reason))
      for (const { refetch } of readings) void refetch();
    isBusy.current = false;
    setIsSaving(false);
    if (failure) await tellFailure(failure.reason);
    return saved !== undefined;
  };

  const isValid = () =>
    new Promise<boolean>((resolve) => {
      void form.handleSubmit(
        () => resolve(true),
        () => resolve(false),
      )();
    });
  const saveDraft = useEffectEvent(() =>
    attempt(async (before) => {
      if (!(await isValid())) return undefined;
      const draft = currentValues();
      const fault = check?.(draft);
      if (fault) throw new Error(fault);
      await write(draft, changedFields(draft, before));
      return draft;
    }),
  );
  const apply = (changes: Partial<Draft>) =>
    attempt(async (before) => {
      edit(changes);
      const draft = { ...before, ...changes };
      await write(draft, changes);
      return draft;
    }, changes);

  // A user who leaves may save while the settings are still being read. The save waits for them, unless the screen closes first.
  const canWait = isBeingRead && failedOf(unread).length === 0;
  const readingEnd = useEnd(canWait);
  const isUnreadable = useEffectEvent(() => unread.some(({ error }) => error));
  // An effect event, because the question about unsaved changes calls the `save` of an older render.
  const save = useEffectEvent(async () => {
    if (!canWait) return saveDraft();
    const isLate = await withTimeLimit(readingEnd(), LONGEST_READING, () => true);
    if (isLate) {
      await tellFailure(new Error(I18n.t('NETWORK_ERROR')));
      return false;
    }
    await nextTask();
    // If reading has failed, the user was already told.
    return !isUnreadable() && saveDraft();
  });

  const isChanged = base !== undefined && Object.keys(changedFields(values, base)).length > 0;
  return {
    draft: base && values,
    edit,
    save: () => save(),
    apply,
    reset: () => base && form.reset(base),
    isChanged,
    canSave: isRead && base !== undefined && !isSaving && (isChanged || savesUnchanged),
    isSaving,
    isPending: isSaving || isBeingRead,
    form,
  };
};
