/*  A drop-down list of entries, each with a "Text" and an "Icon". Closed it shows the chosen one in its children
    "Icon" and "Caption"; a press opens the list of all. That is an object of its own above everything else on the
    canvas, from the template DropDownList.

        category.change.Add(this, &ReportWindow::OnCategory);      // void OnCategory(int place)  */
#pragma once

#include "engine/interface/widgets/Control.h"
#include "engine/interface/widgets/Entries.h"

namespace engine {

class Choices final : public Control {
public:
    Setting<Handle<SceneObject>> choices{this, "choices"}; /* the template of a row */
    WidgetSetting<Entries> items{this, "items", &Choices::ShowChosen};
    WidgetSetting<int> chosen{this, "chosen", &Choices::Chosen, -1};
    NamedEvent<int> change{this, "change"};

    void Open();
    void Close();
    /*  None while it is closed.  */
    SceneObject* List() const { return list_.Get(); }

protected:
    void OnWake() override { ShowChosen(); }
    void OnPress() override { List() ? Close() : Open(); }
    void OnDisabled() override;

private:
    void Chosen();
    void ShowChosen();
    void Choose(int place);
    void FillList();
    void PlaceList() const;

    Handle<SceneObject> list_;
};

}
