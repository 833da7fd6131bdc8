/*
 * Shows tags as chips and, unless the list is read-only, a text field for typing more. The parent
 * owns the list: typing and deleting both hand a complete new list to `onUpdate`, and the result
 * comes back through `tags`. Only the tag being typed and the focus are kept here as state. A card
 * with a heading wraps the same input for screens that need one.
 */
import { KvoText } from '@korrin/components/KvoText';
import { KvoTextInput } from '@korrin/components/KvoTextInput';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { BORDER_COLORS, LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { startTyping, type TypedTag, tagsBeside, typeTag } from './typedTags';

interface TagsInputProps {
  /**
   * Tags should be unique, because they serve as React keys and are deleted by value: deleting `a`
   * from `a, b, a` leaves just `b`.
   */
  tags: readonly string[];
  isReadOnly?: boolean;
  placeholder?: string;
  /**
   * Receives the whole new list, not the single tag that changed.
   */
  onUpdate?: (tags: string[]) => void;
}

interface TagProps {
  tag: string;
  /**
   * Without this callback the tag has no delete icon, which is how read-only lists show their
   * tags.
   */
  onDelete?: () => void;
}

const Tag = ({ tag, onDelete }: TagProps) => (
  <View style={styles.tag}>
    <KvoText textStyle="small" screenStyles={styles.tagText}>
      {tag}
    </KvoText>
    {onDelete && (
      <TavrinIcon
        name="close"
        size="s"
        color={LEGACY_COLORS.tagTextColor}
        hitSlop={SPACING.small}
        onPress={onDelete}
        accessibilityLabel={`${I18n.t('DELETE')} ${tag}`}
      />
    )}
  </View>
);

/**
 * Gives `false` instead of styles when the build flag is set, so the frame and its focus colour
 * exist only in the other builds.
 */
const frameOfInput = (hasFocus: boolean) =>
  !__TAVRIN_LUMO__ && [
    styles.frame,
    { borderColor: hasFocus ? BORDER_COLORS.highlighted : BORDER_COLORS.regular },
  ];

/** An input for tags, separated by spaces. The tag that is still being typed counts already, so that saving includes it. */
export const TagsInputComponent = ({ tags, isReadOnly = false, placeholder, onUpdate }: TagsInputProps) => {
  const [typed, setTyped] = useState<TypedTag>(startTyping);
  const [hasFocus, setHasFocus] = useState(false);
  // This return has to stay below the `useState` calls, because React needs the same hooks in the
  // same order on each render. An empty list that can be edited goes on, since it still needs its
  // text field.
  if (isReadOnly && tags.length === 0) {
    return <KvoText textStyle="secondary">{I18n.t('TAG_GROUP.NO_TAGS')}</KvoText>;
  }
  // One change of the text has two results: the typing state stays here, and the list that goes
  // with it goes to the parent. Both are worked out from the `tags` and `typed` of the same
  // render, so they match.
  const type = (text: string) => {
    const next = typeTag(tags, typed, text);
    setTyped(next.typed);
    onUpdate?.(next.tags);
  };
  // A read-only list has no text field, so nothing is left out of its chips.
  const shown = isReadOnly ? tags : tagsBeside(tags, typed);
  return (
    <View style={styles.input}>
      {!isReadOnly && (
        <KvoTextInput
          value={typed.text}
          placeholder={placeholder}
          aria-label={placeholder}
          onChangeText={type}
          onFocus={() => setHasFocus(true)}
          onBlur={() => {
            setHasFocus(false);
            // Only the local typing state is reset. The list needs no update here, because the
            // parent already received the typed tag while it was being typed.
            setTyped(startTyping);
          }}
          onSubmitEditing={() => setTyped(startTyping)}
          submitBehavior="submit"
          autoCorrect={false}
          autoCapitalize="none"
          showClearButton
          screenStyles={frameOfInput(hasFocus)}
          testID="TAGS_INPUT"
        />
      )}
      {shown.length > 0 && (
        <View style={styles.tags}>
          {shown.map((tag) => (
            <Tag
              key={tag}
              tag={tag}
              onDelete={isReadOnly ? undefined : () => onUpdate?.(tags.filter((other) => other !== tag))}
            />
          ))}
        </View>
      )}
    </View>
  );
};

interface TagsInputCardProps extends TagsInputProps {
  title: string;
}

/**
 * Takes `title` out for the heading and passes the other props on unchanged.
 */
export const TagsInputCard = ({ title, ...input }: TagsInputCardProps) => (
  <SummaryCard heading={title}>
    <TagsInputComponent {...input} />
  </SummaryCard>
);

const styles = StyleSheet.create({
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACING.small, marginBottom: SPACING.small },
  input: { gap: SPACING.small },
  frame: { borderWidth: 1, borderRadius: 4, paddingHorizontal: SPACING.small },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.tiny,
    maxWidth: '100%',
    paddingHorizontal: SPACING.small,
    paddingVertical: SPACING.tiny,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: LEGACY_COLORS.tagBorderColor,
    backgroundColor: LEGACY_COLORS.tagBackgroundColor,
  },
  tagText: { color: LEGACY_COLORS.tagTextColor, flexShrink: 1 },
});

export default TagsInputCard;
