/*  The pieces of a playthrough's gym, and the moves with which a player buys and edits them.  */
#pragma once

#include "engine/interface/binding/Cell.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/equipment/view/EquipmentActor.h"
#include "game/player/skip/SkipSettings.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/catalog/view/ShopItemViewModels.h"
#include "play/Playthrough.h"

namespace Quillfen::Liftora {

namespace Kinds {
constexpr int treadmill = 1, legExtension = 3, bench = 5, dumbbells = 7, palm = 101, mirror = 103, rug = 107,
              door = 142;
constexpr int roadTrainer = 185;
}

inline IEquipmentManager& PiecesOf(Playthrough& play) { return play.Gym().Get<IEquipmentManager>(); }

/*  The first of a kind.  */
inline Equipment& PieceOf(Playthrough& play, int kind) {
    return *Handle(PiecesOf(play).FindEquipment({.estateTypeID = kind}));
}

/*  Uses it until it breaks.  */
inline void WearOut(Equipment& machine) {
    while (machine.IsUsable()) {
        machine.StartPendingExercise(Constants::NewPersonaId, 1, *machine.GetEstateType().exercises[0]);
        machine.EndExercise();
    }
}

inline EquipmentActor& ActorOf(Playthrough& play, const IEquipmentInfo& piece) {
    return dynamic_cast<EquipmentActor&>(*play.Gym().Get<IEquipmentInteractionProvider>().ActorOf(piece));
}

/*  What a tap on its row in the shop does. Returns the piece that waits to be placed; null if there is no room.  */
inline EquipmentActor* PickInShop(Playthrough& play, int kind) {
    for (EstateShopItem* item : play.Gym().Get<ShoppingProvider>().GetDefaultShop().GetItems<EstateShopItem>())
        if (item->Id() == kind) play.Gym().Get<Signals::TryToBuyDecorOrEquipSignal>().Dispatch(item);
    for (EquipmentActor* actor : World::FindAll<EquipmentActor>())
        if (actor->Id() == -1) return actor;
    return nullptr;
}

/*  The first card that sells a kind; all supplies are of kind 0.  */
inline SceneObject& CardOf(int kind) {
    for (Cell* const cell : World::FindAll<Cell>())
        if (const auto* const card = dynamic_cast<const ShopItemViewModel*>(cell->entry.GetObject()))
            if (card->Item()->Id() == kind) return cell->GetObject();
    throw std::out_of_range(Format("no card sells {0}", kind));
}

inline SceneObject& FootOf(int kind, std::string_view part) { return *CardOf(kind).Child("Foot")->Child(part); }

/*  Puts the piece where the game proposes to, and opens its box.  */
inline void BuyPiece(Playthrough& play, int kind) {
    PickInShop(play, kind);
    play.Tap("PlacementIcon(Clone)/Confirm");
    play.Wait(1);
    for (const auto& [id, piece] : PiecesOf(play).Equipments()) {
        if (piece->State() == EquipmentState::Assembling) piece->TrySkipAsync(FreeSkipSettings::Instance()).Detach();
        if (piece->State() == EquipmentState::AssemblyComplete) PiecesOf(play).ConfirmAssemblyCompleteRequest(id);
    }
    PiecesOf(play).DeselectEquipment();
    play.Wait(1);
}

}
