/*  A text input field: a press begins the typing; Return, Escape or a press elsewhere ends it.

    It is shown by the child "Text", and by "Hint" while nothing is typed.  */
#pragma once

#include "engine/interface/widgets/Control.h"

namespace engine {

class Field final : public Control {
public:
    NamedEvent<std::string> change{this, "change"};
    NamedEvent<std::string> end{this, "end"};                         /* of editing */
    WidgetSetting<int> letters{this, "letters", &Field::LookChanged}; /* at most; 0: any number */

    const std::string& GetText() const { return field_(); }
    void SetText(std::string text) { field_.Set(std::move(text)); }

    /*  None while nobody types.  */
    static Field* Edited();
    bool IsEdited() const { return Edited() == this; }
    /*  Begins to edit it, as a press does. Another field that was edited ends.  */
    void Edit();
    void EndEditing();
    /*  What is typed next replaces the whole text. A press takes it back.  */
    void SelectAll() { Select(!GetText().empty()); }
    bool IsSelected() const { return isSelected_; }
    /*  Hands whatever the keyboard says to the field that is edited. The engine calls it once a frame.  */
    static void TakeKeys();

    // Keys.
    void Type(std::string_view text);
    void Backspace();
    void Delete();
    /*  A new line where its text has several, else the end.  */
    void Return();

protected:
    void OnWake() override { ShowText(); }
    void OnPress() override { Edit(); }
    void OnDisabled() override;

private:
    class TextSetting final : public WidgetSetting<std::string> {
    public:
        explicit TextSetting(Field& field)
            : WidgetSetting(&field, "field", &Field::Changed)
            , field_(field) {}

    private:
        std::string Fit(std::string text) const override;
        Field& field_;
    };
    void Select(bool isSelected);
    void Changed();
    void ShowText();

    TextSetting field_{*this};
    bool isSelected_ = false; /* the whole text */
};

}
