/*
 * Connects the juice bar to the city map and the HUD: taps are passed on to windows or to the
 * bar's presenter, while status icons, lock state and timer texts are worked out from the logic
 * whenever they are asked for. No results are kept between calls, so a change in the logic shows
 * at the next request.
 */
#include "game/features/juicebar/view/JuiceBarOutside.h"

#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/juicebar/PersonJuicer.h"
#include "game/features/juicebar/view/MakeJuiceView.h"
#include "game/features/juicebar/view/PresentationJuiceBar.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/ui/dialogs/FeatureLockedWindow.h"
#include "game/ui/widgets/Icons.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

// Both windows are told of the tap without a check of the bar's state here, so the choice of which
// one appears is left to them.
void JuiceBarOpener::OnClick() {
    GUIRoot::View<MakeJuiceView>().ShowByCityClick();
    GUIRoot::View<JuiceBarLockedWindow>().ShowByCityClick();
}

CanUseFeatureResult JuiceBarZoneInfoProvider::FeatureAvailable() const { return juiceBar->GetCanUseMyFeature(); }
const ITimedProcess* JuiceBarZoneInfoProvider::TimedProcess() const { return juiceBar->Unlocking(); }

std::vector<std::string> JuiceBarZoneInfoProvider::GetStatusIcons() const {
    std::vector<std::string> icons;
    // A guest adds at most one icon, and a completed order goes before a workout. Icons aren't
    // merged: two guests who want to pay give two coin icons.
    for (const auto& [id, person] : personManager->Persons()) {
        if (!dynamic_cast<const PersonJuicer*>(person.get())) continue;
        if (person->GetQuestStage() == QuestStage::Completed)
            icons.emplace_back(Icons::GlobalView::CoinsRewardAvailable);
        else if (person->State() == PersonState::Workout)
            icons.emplace_back(Icons::GlobalView::NewClient);
    }
    for (const auto& [name, tree] : juiceBar->FruitTrees())
        if (tree->IsAtCap()) icons.push_back(tree->Definition().type.GetIcon());
    for (const CommodityType juice : juiceBar->UncollectedJuices()) icons.push_back(juice.GetIcon());
    return icons;
}

void JuiceBarZoneInfoProvider::OnSignClicked() {
    // The presenter is looked up at the time of the tap; without one, the tap does nothing.
    if (const auto bar = World::FindFirst<PresentationJuiceBarGame>()) bar->CityClickLocker();
}

bool JuiceBarHudButton::CanBeEnabled() {
    using enum CanUseFeatureResult::ResultType;
    const CanUseFeatureResult::ResultType state = juiceBar->GetCanUseMyFeature().type;
    return state == AvailableForUnlock || state == Pending;
}

// An unlocking with time left gives the countdown and hides the badge; one that has run out gives
// "idReady"; none at all gives "idNew".
std::string JuiceBarHudButton::GetUnlockTimerString() {
    if (!CanBeEnabled()) return {};
    const ITimedProcess* const unlocking = juiceBar->Unlocking();
    const bool isWaiting = unlocking && unlocking->TimeLeft() > 0;
    badge()->SetActive(!isWaiting);
    return isWaiting ? PrintHelper::GetTimeString(unlocking->TimeLeft()) : Loc::Get(unlocking ? "idReady" : "idNew");
}

}
