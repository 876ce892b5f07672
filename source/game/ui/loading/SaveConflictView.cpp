/*
 * Fills the panel with the figures of two saves, keeps one delegate for each and runs the one
 * whose button is tapped. Every Show replaces figures and delegates and starts the wait for the
 * buttons anew. Choose ends the round: it forgets both delegates and hides the panel before it
 * acts.
 */
#include "game/ui/loading/SaveConflictView.h"

#include "engine/interface/InterfaceLook.h"
#include "game/core/localization/Loc.h"

namespace Quillfen::Liftora {

void SaveConflictView::OnWake() {
    GenericView()->SetButtonCallback("btnUseCloud", this, &SaveConflictView::OnUseCloudClick);
    GenericView()->SetButtonCallback("btnUseDevice", this, &SaveConflictView::OnUseDeviceClick);
}

void SaveConflictView::ShowSocialConflict(const ConflictViewData& data, Delegate<void()> onUseCloud,
                                          Delegate<void()> onUseDevice) {
    GenericView()->SetText("txtHeader", Words::Key("SaveConflictViewHeader"));
    GenericView()->SetText("txtDescription", Words::Key("SaveConflictViewMessage"));
    Show(data, std::move(onUseCloud), std::move(onUseDevice));
}

void SaveConflictView::Show(const ConflictViewData& data, Delegate<void()> onUseCloud, Delegate<void()> onUseDevice) {
    ShowSave("Cloud", LevelText(data.CloudLevel, data.DeviceLevel), data.CloudExp, data.CloudExpRatio,
             data.CloudDateAgo);
    ShowSave("Device", LevelText(data.DeviceLevel, data.CloudLevel), data.DeviceExp, data.DeviceExpRatio,
             data.DeviceDateAgo);
    onUseCloud_ = std::move(onUseCloud);
    onUseDevice_ = std::move(onUseDevice);
    ActivateWithParent();
    // With the default wait of 1 second, a routine left over from a Show 0.7 seconds ago would
    // enable the buttons after only 0.3.
    StopRoutines(); // new figures get the whole moment again
    StartRoutine(EnableButtonsSoon());
}

// The side is part of the aliases: "Cloud" fills txtCloudLevel, txtCloudExperience,
// txtCloudSaveTime and progressCloud. The level goes in as marked words because LevelText may have
// put a colour tag into it.
void SaveConflictView::ShowSave(std::string_view side, std::string level, const std::string& experience, float ratio,
                                TimeSpan age) {
    UIGenericView& view = *GenericView();
    const TimeSpan ago = std::max(age, TimeSpan()); // the other device's clock may be ahead
    view.SetText(Format("txt{0}Level", side), Words::Marked(Loc::Get("SaveConflictViewPanelLevel", level)));
    view.SetText(Format("txt{0}Experience", side), experience);
    view.SetText(Format("txt{0}SaveTime", side), Loc::Get("SaveConflictViewPanelSaved", Loc::Get(ago)));
    view.SetSliderValue(Format("progress{0}", side), ratio);
}

// Only the strictly higher level is coloured: of 12 and 9 the 12 gets the tag, and of two equal
// levels neither does. Without a look, or without the named colour in it, the bare number is
// returned.
std::string SaveConflictView::LevelText(int level, int otherLevel) const {
    const InterfaceLook* const look = InterfaceLook::Current();
    const auto color = look && level > otherLevel ? look->colors.Find(newerColor()) : std::nullopt;
    if (!color) return std::to_string(level);
    return Format("<color={0}{1}>{2}</color>", color->Text(), color->alpha < 1 ? "" : "FF", level);
}

// At least one frame passes with the buttons off, even if the setting is 0 or less.
Routine SaveConflictView::EnableButtonsSoon() {
    EnableButtons(false);
    co_await NextFrame();
    if (waitUntilButtonsEnabledTime() > 0) co_await RealSeconds(waitUntilButtonsEnabledTime());
    EnableButtons(true);
}

void SaveConflictView::EnableButtons(bool enabled) {
    for (const char* const alias : {"btnUseCloud", "btnUseDevice"})
        if (const auto button = GenericView()->GetComponent<Button>(alias)) button->button.Set(enabled);
}

// The action is taken by value because the click handlers pass the very members that are cleared
// here; a reference would be empty by the time it is called. It runs last, so it may show the
// panel again without having that undone.
void SaveConflictView::Choose(Delegate<void()> action) {
    onUseCloud_ = onUseDevice_ = {};
    GetObject().SetActive(false);
    if (action) action();
}

}
