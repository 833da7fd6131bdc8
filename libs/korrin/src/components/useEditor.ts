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
  /** The fields being edited, as the cloud holds them; nothing as long as they are not known. */
  stored: Draft | undefined;
  /**
   * The queries, or the `useReading`, behind `stored`. Nothing is saved before all of them have succeeded; a failed one is
   * told and can be tried again. Leave it out only when the opener of the screen has read everything.
   */
  reading?: Reading | readonly Reading[];
  /** What is wrong with the draft, in words: told in place of saving. Fields of a `<Form>` may have `rules` as well. */
  check?: (draft: Draft) => string | undefined;
  /** Has to reject when it fails: `mutateAsync`, or an action of the store. `changes` are the fields that differ. */
  save: (draft: Draft, changes: Partial<Draft>) => Promise<unknown>;
  /** For something new, which may be saved as it is first shown. */
  savesUnchanged?: boolean;
  /** Says why a save has failed, in place of an alert. */
  tellFailure?: (failure: unknown) => unknown;
}

export interface Editor<Draft extends FieldValues> {
  /** What the screen shows: the stored fields under the user's changes. Nothing before they are known. */
  draft: Draft | undefined;
  edit: (changes: Partial<Draft>) => void;
  /** Saves the draft and tells a failure, after which the draft is still there. Gives whether it was saved. */
  save: () => Promise<boolean>;
  /** Saves a switch as soon as it is moved. When that fails it moves back, and the settings are read again. */
  apply: (changes: Partial<Draft>) => Promise<boolean>;
  /** Drops the user's changes. */
  reset: () => void;
  isChanged: boolean;
  canSave: boolean;
  isSaving: boolean;
  /** Being read for the first time, or saved. */
  isPending: boolean;
  /** The draft for the newer fields: `<Form {...editor.form}><Form.Input name="vlan" /></Form>`. */
  form: UseFormReturn;
}

/** What an earlier reading brought is enough to be shown, not to be written back. */
const withoutData = ({ isSuccess, isFetching, isPaused, error, refetch }: Reading): Reading => ({
  isSuccess,
  isFetching,
  isPaused,
  error,
  refetch,
});

/** Nobody waits longer with a "Save" for what is being read. */
const LONGEST_READING = 30 * MS_IN_A_SECOND;

/** The cache tells its screens of new data only after this. */
const nextTask = () => new Promise((resolve) => setTimeout(resolve));

/** Gives a promise for the end of what is going on. It comes as well when the screen is left. */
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
  // The form holds the fields of `stored`, and no others.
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
    // A field that the cloud no longer has would count as the user's.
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
  /** What was typed since it was sent stays. */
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

  // A second press comes before the first has changed what is drawn.
  const isBusy = useRef(false);
  const [isSaving, setIsSaving] = useState(false);
  const attempt = async (work: (before: Draft) => Promise<Draft | undefined>, switched?: Partial<Draft>) => {
    // Whoever leaves may want to save what can't be saved yet.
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
    // The answer alone may have been lost: then the switch has moved back from what the cloud holds.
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

  // Whoever leaves may want to save what is still being read. That waits, unless the screen is left without it.
  const canWait = isBeingRead && failedOf(unread).length === 0;
  const readingEnd = useEnd(canWait);
  const isUnreadable = useEffectEvent(() => unread.some(({ error }) => error));
  // Whoever is asked about it holds on to an older drawing until the answer comes.
  const save = useEffectEvent(async () => {
    if (!canWait) return saveDraft();
    const isLate = await withTimeLimit(readingEnd(), LONGEST_READING, () => true);
    if (isLate) {
      await tellFailure(new Error(I18n.t('NETWORK_ERROR')));
      return false;
    }
    await nextTask();
    // A failed reading is told as soon as it fails.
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
