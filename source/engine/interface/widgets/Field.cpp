/*
 * Lets the keyboard edit one field at a time, the one in editedField, which all fields share. Edit
 * ends the other field before it takes over, and TakeKeys passes on the keys. Typing and erasing
 * go through SetText: Fit shortens the text, and Changed shows it, writes it back and tells
 * listeners.
 */
#include "engine/interface/widgets/Field.h"

#include "engine/interface/widgets/Text.h"
#include "engine/pointer/Keyboard.h"
#include "engine/values/Texts.h"

namespace engine {

namespace {
Handle<Field> editedField;
}

Field* Field::Edited() { return editedField.Get(); }

void Field::Edit() {
    Select(false);
    if (IsEdited()) return;
    if (Field* const other = Edited()) other->EndEditing();
    editedField = this;
    LookChanged();
}

void Field::EndEditing() {
    if (!IsEdited()) return;
    // Cleared before "end" is told, so a listener can begin to edit again, and a further
    // EndEditing does nothing.
    editedField = nullptr;
    Select(false);
    LookChanged();
    end(GetText());
}

void Field::TakeKeys() {
    // Tested again before later keys, because listeners called by an earlier one may have
    // destroyed the field.
    const Handle<Field> field = editedField;
    if (!field) return;
    Keyboard& keyboard = Keyboard::Current();
    if (keyboard.WentDown(Key::SelectAll)) field->SelectAll();
    if (!keyboard.Typed().empty()) field->Type(keyboard.Typed());
    if (field && keyboard.WentDown(Key::Backspace)) field->Backspace();
    if (field && keyboard.WentDown(Key::Delete)) field->Delete();
    if (field && keyboard.WentDown(Key::Return)) field->Return();
    if (!field || !keyboard.WentDown(Key::Escape)) return;
    keyboard.Claim(Key::Escape);
    field->EndEditing();
}

void Field::OnDisabled() {
    EndEditing();
    Control::OnDisabled();
}

void Field::Select(bool isSelected) {
    if (std::exchange(isSelected_, isSelected) != isSelected) LookChanged();
}

void Field::Type(std::string_view text) {
    // Has to be read before Select clears isSelected_. Typing "x" into "abc" gives "abcx", or just
    // "x" when "abc" is selected.
    const std::string kept = isSelected_ ? "" : GetText();
    Select(false);
    SetText(kept + std::string(text));
}

void Field::Backspace() { SetText(isSelected_ ? "" : std::string(WithoutLastCharacter(GetText()))); }

/*  Nothing stands behind the place where one types.  */
void Field::Delete() {
    if (isSelected_) SetText("");
}

void Field::Return() {
    const SceneObject* const shown = GetObject().Child("Text");
    const Text* const text = shown ? shown->Get<Text>() : nullptr;
    if (!text || text->lines() == 1) return EndEditing();
    Type("\n");
}

std::string Field::TextSetting::Fit(std::string text) const {
    // With 3 letters allowed, "abcd" becomes "abc".
    const int most = field_.letters();
    return most > 0 ? std::string(FirstCharacters(text, static_cast<size_t>(most))) : text;
}

void Field::Changed() {
    Select(false);
    ShowText();
    LookChanged();
    const std::string now = GetText();
    WriteBack();
    // A text that writing back has replaced is not reported.
    if (GetText() == now) change(now);
}

void Field::ShowText() {
    if (const SceneObject* const shown = GetObject().Child("Text"))
        if (Text* const text = shown->Get<Text>()) text->SetText(GetText());
    if (SceneObject* const hint = GetObject().Child("Hint")) hint->SetActive(GetText().empty());
}

}
