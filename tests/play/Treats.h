/*  What the regular does now and then where it costs him next to nothing: he watches the video on the gym's screen, cuts
    a wait short, and tries a new floor. By touch; each tells whether there was something to do.  */
#pragma once

#include "game/features/visitors/ISkipAllFeature.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/ui/lists/PooledScrollRect.h"
#include "play/Guests.h"
#include "play/Pieces.h"
#include "play/Regular.h"
#include "play/Videos.h"

#include <map>

namespace Quillfen::Liftora {

inline bool WatchScreen(Playthrough& play) {
    const Equipment* const screen = PiecesOf(play).FindEquipment({.equipmentType = EstateType::Subtype::AdvertisingTV});
    if (!screen || !ActorOf(play, *screen).GetOverheadUIIcon()) return false;
    Regular(play).PanTo(ActorOf(play, *screen).Position() * Vector3(1, 0, 1));
    const OverheadUIIcon* const icon = ActorOf(play, *screen).GetOverheadUIIcon();
    if (!icon || !TapIfInReach(play, &icon->GetObject())) return false;
    if (IsVideoUp(play)) WatchVideo(play); // a ticket may have taken its place
    return true;
}

// ------------------------------------------------------------------------------------------------------------ his waits

inline bool IsSkipTrifle(Playthrough& play, const ISkippable& wait) {
    const SkipMode mode = wait.GetSkipMode();
    return mode == SkipMode::Advertisement ||
           (mode == SkipMode::CostOrFree &&
            IsTrifle(wait.SkipCost().value_or(ItemPrice()).AmountOf(CurrencyType::RavUrora), GemsOf(play)));
}

/*  Uses the panel that stands while the one who waits is selected.  */
inline bool SkipWaitOf(Playthrough& play, const SceneObject& waiting) {
    Regular(play).PanTo(waiting.transform.Position() * Vector3(1, 0, 1));
    const bool isSkipped = TapIfInReach(play, &waiting) && TapIfInReach(play, play.Find("Skip/SkipBtn"));
    if (IsVideoUp(play)) WatchVideo(play);
    CloseAll(play);
    return isSkipped;
}

/*  Skips a delivery or a repair.  */
template <EquipmentState state> bool SkipWaitForPiece(Playthrough& play) {
    for (const auto& [id, piece] : PiecesOf(play).Equipments())
        if (piece->State() == state && piece->Skippable() && IsSkipTrifle(play, *piece->Skippable()))
            return SkipWaitOf(play, ActorOf(play, *piece).Look().GetObject());
    return false;
}

inline bool SkipLongestExercise(Playthrough& play) {
    const std::vector<Handle<PersonVisitor>> training = GuestsOf(play, PersonState::Workout);
    const auto longest = std::ranges::max_element(training, {}, [](const auto& guest) { return guest->TimeLeft(); });
    return longest != training.end() && IsSkipTrifle(play, **longest) &&
           SkipWaitOf(play, (*longest)->GetActor()->GameObject());
}

inline bool FinishEverybody(Playthrough& play) {
    const std::optional<Cost> price = play.Gym().Get<ISkipAllFeature>().SkipCostForAllVisitors();
    return price && IsTrifle(price->value, GemsOf(play)) && TapIfInReach(play, play.Find("Hud/SkipAll")) &&
           TapIfInReach(play, play.Find("Buttons/btnConfirm"));
}

// ------------------------------------------------------------------------------------------------------------ his floor

/*  Returns where a finger can take the paints, by their place in the strip.  */
inline std::map<int, Vector2> PaintsInReach() {
    std::map<int, Vector2> paints;
    for (const DraggableItemWrapper* const card : World::FindAll<DraggableItemWrapper>())
        if (const std::optional<Vector2> pixel = Spot(card->Draggable()).TryReach())
            paints.emplace(card->realNumber, *pixel);
    return paints;
}

/*  Drags the paint onto the chosen tile, which is in the middle of the screen.  */
inline bool PaintWith(Playthrough& play, int place) {
    std::map<int, Vector2> paints = PaintsInReach();
    for (int pulls = 0; pulls < 5 && paints.size() > 1 && !paints.contains(place); ++pulls) {
        play.Drag(paints.rbegin()->second, std::next(paints.begin())->second, 1);
        play.Wait(0.5);
        paints = PaintsInReach();
    }
    if (!paints.contains(place)) return false;
    play.PutFinger(paints.at(place));
    play.MoveFinger(paints.at(place) + Vector2(0, 60), 0.2);
    play.MoveFinger(Screen::Current().Size() / 2.0f, 0.2);
    play.LiftFinger();
    play.Wait(0.6);
    return TapIfInReach(play, play.Find("ModalDialogWindow/Buy"));
}

inline bool TryNewFloor(Playthrough& play) {
    const std::vector<FloorShopItem*> paints =
        play.Gym().Get<ShoppingProvider>().GetDefaultShop().GetItems<FloorShopItem>();
    const auto isTempting = [&play](const FloorShopItem* paint) {
        const int coins = paint->Price()->AmountOf(CurrencyType::Coins);
        return !paint->AlreadyBought() && !paint->GetLock().IsLocked() && coins > 0 && IsTrifle(coins, CoinsOf(play));
    };
    const auto paint = std::ranges::find_if(paints, isTempting);
    if (paint == paints.end() || !TapIfInReach(play, play.Find("Places/Shop")) ||
        !TapIfInReach(play, play.Find("XShop/Customize"), 1.5))
        return false;
    const bool isPainted = PaintWith(play, static_cast<int>(paint - paints.begin()));
    CloseAll(play);
    return isPainted;
}

}
