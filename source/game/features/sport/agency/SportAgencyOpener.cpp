/*
 * Sets up the agency's house on the map and decides what a tap on it does. Both the icon and the
 * tap ask LogicSportAgency whether the feature can be used, so they follow the same rule.
 */
#include "game/features/sport/agency/SportAgencyOpener.h"

#include "game/core/localization/Loc.h"
#include "game/features/sport/agency/LogicSportAgency.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/rooms/RoomEvents.h"
#include "game/player/profile/ProfileEvents.h"
#include "game/ui/overhead/OverheadUIData.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

void SportAgencyOpener::PrepareClickHandler() {
    FeatureOpener::PrepareClickHandler();
    icon_ = HangIcon(overheadIcon(), "icon_attachment");
    if (icon_) OverheadUIDataBuildings{OverheadUIDataBuildings::State::SportAgency}.ApplyData(*icon_.instance);
    // Availability isn't watched all the time; the icon is checked again when the player's level
    // or a room's size changes, and once at the start.
    LevelUpEvent::Event.Add(this, [this](int) { UpdateIcon(); });
    RoomSizeUpdatedEvent::Event.Add(this, [this](Room&) { UpdateIcon(); });
    UpdateIcon();
}

void SportAgencyOpener::UpdateIcon() { icon_.SetActive(logicSportAgency->GetCanUseMyFeature().CanUse()); }

void SportAgencyOpener::OnClick() {
    // During another tutorial the tap is ignored; the agency's own lets it through.
    if (logicTutorial->IsOtherTutorialRunning<ISportAgencyTutorial>()) return;
    const CanUseFeatureResult agency = logicSportAgency->GetCanUseMyFeature();
    if (agency.CanUse()) return windowRequest->Dispatch(WindowTypes::SportsmenAgency());

    // A level is named only if that is what's missing. Otherwise the result has none to show, and
    // the general message is used.
    const bool needsLevel = agency.type == CanUseFeatureResult::ResultType::LockedNeededLevel;
    windowWithOptionsRequest->Dispatch(
        WindowTypes::SportAgencyLocked(),
        std::make_shared<FeatureLockedWindowOptions>(needsLevel ? Loc::Get("sportAgencyUnlockLVL", agency.level)
                                                                : Loc::Get("sportAgencyUnlockMsg")));
}

}
