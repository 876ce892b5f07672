/*  The part of PresentationJuiceBarGame that lets the player select, plant and pick the trees.  */
#include "game/core/audio/Sound.h"
#include "game/core/localization/Loc.h"
#include "game/features/juicebar/view/PresentationJuiceBar.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/world/ActorPositionProviders.h"
#include "game/player/economy/view/ConfirmWithBucks.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/skip/SkipPanel.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
// Two lookups: a tree with the id "Lemon" has its name fetched under "JuiceBarFruitTree_Lemon",
// and that name is then put into the header text.
std::string PlantingHeader(const FruitTreeActor& tree) {
    return Loc::Get("JuiceBarUnlockFruitTreeHeader", Loc::Get(Format("JuiceBarFruitTree_{0}", tree.Id())));
}

void ShowBankForTree(CurrencyType currency) {
    GUIRoot::Instance()->ShowBank(currency, "PresentationJuiceBar:UnlockFruitTree");
}
}

// Makes one ring for unlocked trees and one for locked ones, which the trees borrow through
// GetCursorObject(). Both start hidden.
void PresentationJuiceBarGame::PrepareTrees() {
    cursor_ = &World::Copy(*treeSelectionCursorPrefab(), &GetObject());
    lockedCursor_ = &World::Copy(*treeSelectionLockedCursorPrefab(), &GetObject());
    for (const Handle<SceneObject>& cursor : {cursor_, lockedCursor_}) cursor->SetActive(false);

    // The click handler captures the actor itself, since the loop variable no longer exists when a
    // click comes.
    for (const Handle<FruitTreeActor>& tree : actors)
        tree->pointerClickEvent.Add(this,
                                    [this, &actor = *tree](std::string, PointerData&) { OnTreeActorClick(actor); });
    // Selecting equipment drops the selected tree. The other direction is in OnTreeActorClick(),
    // which asks for the equipment to be deselected before it selects a tree.
    Neighbour<IEquipmentInteractionProvider>()->onEquipmentSelected.Add(
        this, [this](int, IEquipmentInfo&) { SelectTree(nullptr); });
    // Other kinds of selectables are reported here too, hence the cast. A deselected tree needs no
    // work, because the skip panel notices by itself that its tree has lost the selection.
    selectionChanged->AddListener(this, [this](const Handle<ISelectable>& selectable, bool isSelected) {
        if (isSelected && dynamic_cast<FruitTreeActor*>(selectable.Get())) UpdateSkipPanel();
    });
}

// The choice follows the tree's present state, so a tree that is planted needs a new selection to
// change its ring. BuyTree() and OnTreePlanted() bring that about.
SceneObject* PresentationJuiceBarGame::GetCursorObject(const FruitTreeActor& actor) const {
    return (actor.Info().unlocked ? cursor_ : lockedCursor_).Get();
}

void PresentationJuiceBarGame::OnTreeUpdated(FruitTreeActor& tree) {
    const FruitTreeInfo& info = tree.Info();
    if (SelectedTree() == &tree) UpdateSkipPanel();
    // An unlocked tree has an icon from the first fruit on, a locked one once it can be unlocked.
    // With 3 fruits the label is "3"; a locked tree that is on offer has an icon without a label.
    if (info.unlocked ? info.numFruits < 1 : !info.canUnlock) return tree.RemoveOverheadUIIcon();

    const SingleActionIcon::Holder holder(fruitTreeOverheadIconPrefab());
    holder->SetIconSprite(info.unlocked ? tree.fruitTypeSprite() : fruitTreeUnlockAvailableIcon());
    holder->SetLabelText(info.unlocked ? std::to_string(info.numFruits) : "");
    holder->OnClick().Add(this, [this, &tree] { OnTreeIconClick(tree); });
    holder.icon->frontIcon = SelectedTree() == &tree;
    // The height is read once, here, and added to the shift: with a shift of 0.5 and a plant 2
    // high, the icon hangs 2.5 above the actor. After the plant has grown, this method must run
    // again for the icon to move up.
    const Vector3 shift = info.unlocked ? unlockedFruitTreeOverheadUIShift() : lockedFruitTreeOverheadUIShift();
    holder.icon->SetWorldPositionProvider(Make<ActorPositionWorldPositionProvider>(
        tree, ActorPositionWorldPositionProvider::Options{.shift = shift + Vector3(0, tree.Height(), 0),
                                                          .alwaysEnabled = true}));
    tree.SetOverheadUIIcon(holder);
}

// ----------------------------------------------------------------------------------------------------------- selecting

void PresentationJuiceBarGame::SelectTree(FruitTreeActor* tree) {
    // This is a toggle: passing the tree that is already selected deselects it, as null does.
    // Callers that want a tree to end up selected must be sure that it isn't yet, or use the
    // selector directly.
    if (tree && tree != SelectedTree())
        selector->Select(*tree);
    else
        selector->Deselect<FruitTreeSelectionType>();
}

/*  The panel goes by itself, so that one which somebody else has just put there stays.  */
void PresentationJuiceBarGame::UpdateSkipPanel() const {
    FruitTreeActor* const tree = SelectedTree();
    if (!tree) return;
    FruitTreeLogic& growing = *logic->FruitTrees()[tree->Id()];
    // A tree with no time left is growing nothing that could be skipped.
    if (growing.TimeLeft() <= 0) return;
    // The panel can outlive this presenter, so the handle is tested before it is used. The tree's
    // pointer is merely compared, not followed.
    const auto isOver = [self = Handle(this), tree] { return !self || self->SelectedTree() != tree; };
    GUIRoot::View<SkipPanel>().Display(growing, /*animate=*/false, isOver, {}, Loc::Get("idGrowingFruit"));
}

void PresentationJuiceBarGame::OnTreeActorClick(FruitTreeActor& tree) {
    if (logicTutorial->IsAnyBlockingTutorialRunning()) return;
    // From outside the room, a click on a tree leads into the room, if the bar can be used, and
    // selects nothing.
    if (!juiceBarRoomView->IsActivated()) {
        if (logic->GetCanUseMyFeature().CanUse()) juiceBarRoomView->StartTransitionToRoom();
        return;
    }
    Neighbour<IEquipmentInteractionProvider>()->DeselectEquipmentRequest();
    SelectTree(&tree);
    // What follows is for a tree that can't be unlocked yet: a window that names the level it
    // needs. A tree that can be unlocked is offered through its overhead icon instead.
    if (tree.Info().unlocked || tree.Info().canUnlock) return;
    GUIRoot::View<ConfirmWnd>().OnCustom({.header = PlantingHeader(tree),
                                          .text = Loc::Get("JuiceBarUnlockFruitTreeMessage", tree.Info().unlockLevel),
                                          .customIcon = tree.fruitTypeSprite()});
}

void PresentationJuiceBarGame::OnTreeIconClick(FruitTreeActor& tree) {
    if (!tree.Info().unlocked) return OfferTree(tree);
    // The icon of an unlocked tree exists only while there is at least one fruit, so a result of
    // zero is taken to mean that the storage has no room.
    if (logic->CollectFruitsFromTree(tree.Id()) > 0)
        Sound::Play("fruit");
    else
        Neighbour<IPlayerProfileInteractionProvider>()->WarnStorageIsFull(/*showWarningFirst=*/true);
}

// ------------------------------------------------------------------------------------------------------------ planting

void PresentationJuiceBarGame::OfferTree(FruitTreeActor& tree) {
    if (logicTutorial->IsAnyBlockingTutorialRunning()) return;
    // Not SelectTree(), which would deselect the tree if the player had tapped it before tapping
    // its icon.
    selector->Select(tree);
    auto& confirm = GUIRoot::View<ConfirmWnd>();
    confirm.OnBuyConfirm(tree.Info().unlockCost, PlantingHeader(tree),
                         Loc::Get("JuiceBarUnlockFruitTreeAvailableMessage"), tree.fruitTypeSprite());
    confirm.onConfirm = {this, [this, &tree] { BuyTree(tree); }};
}

void PresentationJuiceBarGame::BuyTree(FruitTreeActor& tree) {
    // Deselecting first matters for the end of the purchase: OnTreePlanted() calls SelectTree(),
    // which would otherwise toggle the selection off. It also lets the tree take the ring for
    // unlocked trees. If the purchase fails or is refused, the tree stays deselected.
    SelectTree(nullptr);
    if (const std::optional<ItemPrice> shortage = playerProfile->GetPriceShortage(tree.Info().unlockCost.ToItemPrice()))
        OfferTreeForBucks(tree, *shortage);
    else if (logic->TryUnlockTree(tree.Id(), /*spendBucksIfNecessary=*/false))
        OnTreePlanted(tree);
}

void PresentationJuiceBarGame::OfferTreeForBucks(FruitTreeActor& tree, const ItemPrice& shortage) {
    const ItemPrice price = tree.Info().unlockCost.ToItemPrice();
    // When coins alone are missing, just the missing ones are exchanged: with 300 of 500 coins in
    // hand, the price is that of 200. For any other shortage the storage works out the extra price
    // from the full cost.
    const bool lacksCoins = shortage.IsCoinsOnly();
    const int bucks = lacksCoins ? CurrencyExchange::CoinsToRavUrora(shortage.AmountOf(CurrencyType::Coins))
                                 : storage->GetExtraBucksPrice(price, nullptr, /*includeCoins=*/true);
    auto& offer = GUIRoot::View<ConfirmWithBucks>();
    offer.OnNeedResources2(shortage, bucks, /*shopOn=*/true, /*confirmOn=*/true);
    offer.onOpenShop = {this, [=] { ShowBankForTree(lacksCoins ? CurrencyType::Coins : CurrencyType::RavUrora); }};
    // The balance is checked again when the player confirms, since it may have changed while the
    // window was open. If it no longer suffices, the bank opens and nothing is unlocked.
    offer.onConfirm = {this, [this, &tree] {
                           if (!playerProfile->CanSpend(tree.Info().unlockCost.ToItemPrice(), /*forceRavUrora=*/true))
                               ShowBankForTree(CurrencyType::RavUrora);
                           else if (logic->TryUnlockTree(tree.Id(), /*spendBucksIfNecessary=*/true))
                               OnTreePlanted(tree);
                       }};
}

void PresentationJuiceBarGame::OnTreePlanted(FruitTreeActor& tree) {
    Sound::Play("built");
    // Relies on BuyTree() having cleared the selection.
    SelectTree(&tree);
}

}
