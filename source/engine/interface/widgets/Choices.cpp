/*
 * Shows the chosen entry in the control itself and, while open, a list of all entries on the
 * canvas. Open copies the list and sets list_, on which FillList and PlaceList both rely; FillList
 * makes the rows and joins their presses to Choose, and PlaceList gives the list its width and
 * position. Choose closes the list and sets the setting, whose Chosen renews the children, writes
 * the value back and tells listeners.
 */
#include "engine/interface/widgets/Choices.h"

#include "engine/Log.h"
#include "engine/files/Resources.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/binding/Cell.h"
#include "engine/interface/binding/Property.h"
#include "engine/interface/widgets/CellList.h"
#include "engine/interface/widgets/ToggleGroup.h"
#include "engine/objects/World.h"

namespace engine {

void Choices::Chosen() {
    ShowChosen();
    const int now = chosen();
    WriteBack();
    // Writing back can lead to another value; listeners are told only of one that still stands.
    if (chosen() == now) change(now);
}

void Choices::ShowChosen() {
    // As size_t, -1 becomes the largest number, so one comparison covers both no choice and a
    // place past the end.
    const auto place = static_cast<size_t>(chosen());
    if (place >= items().values.size()) return; // none: it keeps what its author wrote
    const Value& entry = items().values[place];
    const auto show = [&](std::string_view child, std::string_view name, std::string_view member) {
        const SceneObject* const object = GetObject().Child(child);
        const Widget* const widget = object ? object->Get<Widget>() : nullptr;
        SettingMember* const setting = widget ? FindSetting(*widget, member) : nullptr;
        if (!setting) return;
        const Value value = MemberOf(entry, name);
        items().isWritten ? setting->TakeWritten(value.Plain()) : setting->Take(value);
    };
    show("Icon", "Icon", "icon");
    show("Caption", "Text", "text");
}

void Choices::OnDisabled() {
    // The list hangs below the canvas and not below this object, so it would stay open if it were
    // not closed here.
    Close();
    Control::OnDisabled();
}

// ------------------------------------------------------------------------------------------------------------ the list

void Choices::Open() {
    const Canvas* const canvas = Canvas::Of(GetObject());
    const Shared<SceneObject> source = Resources::Load<SceneObject>("DropDownList");
    if (List() || !canvas) return;
    if (!source) return Log::Error("[Interface] there is no template DropDownList");
    list_ = &World::Copy(*source, &canvas->GetObject());
    FillList();
    PlaceList();
}

void Choices::Close() {
    if (SceneObject* const list = List()) list->Destroy();
    list_ = nullptr;
}

void Choices::FillList() {
    SceneObject& list = *List();
    list.Child("Beside")->Get<Control>()->press.Add(this, &Choices::Close);
    CellList& rows = *list.GetBelow<CellList>();
    // The template has to be set before Show, which makes the cells from it; only then are there
    // rows to join to Choose.
    rows.list.Set({choices(), {}});
    rows.Show(items());
    if (ToggleGroup* const group = rows.GetObject().Get<ToggleGroup>()) group->chosen.Set(chosen());
    for (size_t place = 0; place < rows.Size(); ++place)
        if (Control* const row = rows.CellOf(place)->GetObject().Get<Control>())
            row->press.Add(this, [this, place] { Choose(static_cast<int>(place)); });
}

void Choices::Choose(int place) {
    // Closed before the setting changes, so a list that a listener of "change" opens again stays
    // open.
    Close();
    chosen.Set(place);
}

/*  The list lies below, or above where there is no room below.  */
void Choices::PlaceList() const {
    Rectangle& list = *List()->Child("List")->GetRectangle();
    const Rectangle &area = *List()->Parent()->GetRectangle(), &own = *GetObject().GetRectangle();
    const Transform& canvas = area.GetObject().transform;
    const auto corners = own.Corners();
    const Vector2 low(canvas.PointToLocal(corners[0])), high(canvas.PointToLocal(corners[2]));
    const Area whole = area.Bounds();
    list.SetMember("width", high.x - low.x);
    // The height is read below, and may depend on the width just set.
    list.LayOutNow();
    const Edges& margin = list.GetPlace().margin;
    const float height = list.Size().y + margin.top + margin.bottom;
    // Canvas points count upwards, offsets down from the top. On a canvas from 0 to 100, with the
    // control from 20 to 30 and a list 40 high, "below" is 80; 80 + 40 is more than 100, so
    // "above" is taken: 100 - 30 - 40 = 30.
    const float below = whole.most.y - low.y, above = whole.most.y - high.y - height; /* from the top */
    list.EditPlace().offset = {low.x - whole.least.x, below + height <= whole.Size().y ? below : above};
}

}
