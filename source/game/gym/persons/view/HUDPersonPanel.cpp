/*
 * Fills and switches the card of the selected person. The panel keeps at most one of its two parts
 * on screen: showing one clears the other, and the end of a selection clears both. The portrait
 * place remembers which portrait holds the icon, so that the old one gives it back before a new
 * one takes it.
 */
#include "game/gym/persons/view/HUDPersonPanel.h"

#include "engine/interface/widgets/Icon.h"
#include "game/core/framework/Constants.h"
#include "game/core/localization/PrintHelper.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/gym/persons/body/CharacterPortrait.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

void PortraitPlace::Show(CharacterPortrait* portrait, const SceneObject& holder) {
    // Covers an empty place asked to become empty too, so no icon is looked up then. Past this
    // line the holder must have an Icon below it.
    if (shown_ == portrait) return;
    Icon& icon = *holder.GetBelow<Icon>(Among::All);
    if (shown_) shown_->Hide(icon);
    shown_ = portrait;
    if (portrait) portrait->Show(icon);
}

void HUDCharacterPanelBase::SetPortrait(CharacterPortrait* portrait) {
    if (const SceneObject* const holder = GetObject().Child("PortraitHolder")) portrait_.Show(portrait, *holder);
}

void HUDCharacterPanelBase::SetBgColor(std::string color) {
    if (const auto background = GetObject().Get<WidgetSurface>()) background->fill.Set({color, color});
}

void HUDCharacterPanelBase::OnCharacterDeselected() {
    SetPortrait(nullptr);
    GetObject().SetActive(false);
}

void HUDPersonPanel::OnStart() {
    // Only the end of a selection is handled here; ShowVisitor and ShowTrainer bring a part up.
    selectPerson->AddListener(this, [this](Handle<Person>, bool selected, bool) {
        if (!selected) OnCharacterDeselected();
    });
    if (personManager->SelectedCharacterId() == Constants::InvalidId) OnCharacterDeselected();
}

void HUDPersonPanel::ShowOnly(const Handle<HUDCharacterPanelBase>& shown) {
    for (const Handle<HUDCharacterPanelBase>& part : {visitor(), trainer()})
        if (part && part != shown) part->OnCharacterDeselected();
    if (shown) shown->GetObject().SetActive(true);
    // This object is visible exactly while neither part is shown.
    if (overlappingObjToHide()) overlappingObjToHide()->SetActive(!shown);
}

void HUDPersonPanel::OnCloseCLicked() {
    personManager->SelectCharacterRequest(Constants::InvalidId);
    OnCharacterDeselected();
}

void HUDGenericCharacterPanelIcon::Show(const std::optional<Content>& task) {
    const Content shown = task.value_or(Content());
    // Keeps the index within the four ring settings: 5 stars become 3, and -1 becomes 0.
    const int stars = std::clamp(shown.stars, 0, 3);
    WidgetSurface& background = *GetObject().Get<WidgetSurface>();
    const std::string& color = task ? enabledColor() : emptyColor();
    background.fill.Set({color, color});
    const std::string& ring = starRings[stars]();
    background.ring.Set({"", ring.empty() ? nullptr : std::make_shared<const Border>(Border{starRingWidth(), ring})});

    UIGenericView& view = *GenericView();
    view.SetSprite("TaskIcon", shown.sprite);
    view.SetActive("ImgTier", shown.tier > 0);
    if (shown.tier > 0) view.SetSprite("ImgTier", ResourcesProvider::GetIcon("exercise tier", shown.tier));
    for (int star = 1; star <= 3; ++star) view.SetActive(Format("Star{0}", star), star <= stars);

    const std::string count = PrintHelper::OutOf(shown.done, shown.goal);
    view.SetText("Count", count);
    view.SetText("DoneText", count);
    // An empty place has 0 of 0, which would count as done, so both labels also require a task.
    view.SetActive("Count", task && shown.done < shown.goal);
    view.SetActive("Done", task && shown.done >= shown.goal);
}

}
