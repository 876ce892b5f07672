/*
 * Turns a tap on a building, or on the icon over it, into a call of OnClick. Nothing listens for
 * taps until the game-started signal arrives and PrepareClickHandler runs. Both kinds of tap go
 * through TryClick, which checks the conditions anew each time, since they can change after the
 * handler was set.
 */
#include "game/gym/world/FeatureOpener.h"

#include "engine/pointer/PointerInput.h"
#include "engine/pointer/PointerTrigger.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/ui/windows/PlayerActivity.h"

namespace Quillfen::Liftora {

void FeatureOpener::OnStart() { gameStarted->AddListener(this, &FeatureOpener::OnGameStarted); }

bool FeatureOpener::WorksInThisGym() const { return game->IsInMainMode() || activeInDemoMode(); }

void FeatureOpener::OnGameStarted(bool) {
    if (WorksInThisGym()) PrepareClickHandler();
}

void FeatureOpener::PrepareClickHandler() {
    PointerTrigger& trigger = GetObject().GetOrAdd<PointerTrigger>();
    // Without this, a second start of the game would add a second handler, and one tap would open
    // the window twice.
    trigger.Clear();
    trigger.click.Add(this, [this](PointerData&) { TryClick(); });
}

void FeatureOpener::TryClick() {
    // A count of 0 passes as 1 does; only a second touch stops the tap.
    if (!playerActivity->HasHandsFull() && PointerInput::Current().TouchCount() <= 1 && WorksInThisGym()) OnClick();
}

SingleActionIcon::Holder FeatureOpener::HangIcon(const OverheadIconPrefab& prefab, std::string_view anchorName) {
    SingleActionIcon::Holder holder = HangIconOver(GetObject(), anchorName, prefab, this);
    // It goes to TryClick and not straight to OnClick, so that the icon obeys the same conditions
    // as the building.
    if (holder) holder->OnClick().Add(this, &FeatureOpener::TryClick);
    return holder;
}

SingleActionIcon::Holder HangIconOver(const SceneObject& building, std::string_view anchorName,
                                      const OverheadIconPrefab& prefab, Component* owner) {
    const auto anchor = building.Child(anchorName);
    if (!anchor || prefab.prefab.empty()) {
        Debug::LogWarning("[Estate] {0} lacks the template of its overhead icon, or the child \"{1}\"", building.Name(),
                          anchorName);
        return {};
    }
    SingleActionIcon::Holder holder(prefab, owner, /*isPersistent=*/true);
    // The provider gets the position that the anchor has now, not the anchor itself, so the icon
    // does not follow a building that moves later.
    if (holder) holder.icon->SetWorldPositionProvider(Make<FixedWorldPositionProvider>(anchor->transform.Position()));
    return holder;
}

}
