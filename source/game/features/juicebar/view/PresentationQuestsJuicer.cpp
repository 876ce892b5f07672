/*
 * Shows what each guest of the juice bar wants through an icon over his head, and handles the
 * taps, purchases and questions that follow. Events about guests and the storage do not redraw at
 * once: they ask for one common Update, which walks over all persons, derives a wish for each
 * working-out juicer and changes the icon only when needed. The selected guest gets the one shared
 * order view instead of a simple icon. What hangs over whom is remembered in shown_, and the owner
 * of the drink panel in panelOwnerId_.
 */
#include "game/features/juicebar/view/PresentationQuestsJuicer.h"

#include "game/core/audio/Sound.h"
#include "game/core/localization/Loc.h"
#include "game/features/juicebar/JuiceQuestManager.h"
#include "game/features/juicebar/PersonJuicer.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/ICharacterInteractionProvider.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/player/economy/view/ConfirmWithBucks.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/skip/SkipPanel.h"
#include "game/player/storage/IStorage.h"
#include "game/player/storage/StorageEvents.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/overhead/OverheadUIData.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

// Shared by the press and the guests' orders. Null means that nothing is lacking and no window was
// opened. Otherwise the window is already filled, and the caller still has to attach what
// confirming and the shop button do.
ConfirmWithBucks* OfferShortage(const IPlayerProfileManager& playerProfile, const IStorage& storage,
                                const Cost& needed) {
    const ItemPrice price = needed.ToItemPrice();
    const std::optional<ItemPrice> shortage = playerProfile.GetPriceShortage(price);
    if (!shortage) return nullptr;
    auto& offer = GUIRoot::View<ConfirmWithBucks>();
    offer.OnNeedResources2(*shortage, storage.GetExtraBucksPrice(price, nullptr, /*includeCoins=*/true),
                           /*shopOn=*/false, /*confirmOn=*/true);
    return &offer;
}

void PresentationQuestsJuicer::Attach(IQuestsPresenter& parent) {
    icons_ = dynamic_cast<Component&>(parent).GetObject().Get<JuicerIcons>();
    logic->presenter = this;
    logic->onQuestClaimed.Add(this, [] { Sound::Play("claim"); });
    const auto onJuicer = [this](Person& person, const auto&...) {
        if (dynamic_cast<PersonJuicer*>(&person)) ScheduleUpdate();
    };
    CharacterStartExerciseEvent::Event.Add(this, onJuicer);
    CharacterSwitchExerciseEvent::Event.Add(this, onJuicer);
    // Forgets the guest, so that shown_ does not grow with everyone who has ever left.
    CharacterDeathEvent::Event.Add(this, [this](int id) { shown_.Remove(id); });
    StorageUpdatedEvent::Event.Add(this, [this](int, int, float) { ScheduleUpdate(); });
}

ICharacterInteractionProvider& PresentationQuestsJuicer::People() const {
    // The provider sits on the same object as the icons, so this may be called only while icons_
    // is alive.
    return *icons_->GetObject().Get<ICharacterInteractionProvider>();
}

void PresentationQuestsJuicer::ScheduleUpdate() {
    // Three storage changes before the delayed call give one Update, not three. The icons are
    // tested first, because a flag raised without a call behind it would block all later updates.
    if (icons_ && !std::exchange(isUpdatePending_, true))
        coroutiner->DelayedInvoke({this, &PresentationQuestsJuicer::Update}, 0);
}

void PresentationQuestsJuicer::Update() {
    // Lowered at the very start, so the early return cannot leave it set, and a change during the
    // update can ask for another one.
    isUpdatePending_ = false;
    if (!icons_) return;
    int drinkerId = Constants::InvalidId;
    for (const auto& [id, person] : personManager->Persons()) {
        auto* const juicer = dynamic_cast<PersonJuicer*>(person.get());
        if (!juicer || juicer->State() != PersonState::Workout || !juicer->GetActor()) continue;
        UpdateOverheadUi(*juicer);
        if (!juicer->IsSelected() || !juicer->IsDrinking()) continue;
        // The panel is opened once per drink and not on each pass. If guest 7 is selected and
        // drinking, the first pass opens it and the next ones see the same owner; a pass that
        // finds him deselected resets the owner to InvalidId, and selecting him again opens it
        // anew.
        if (id != panelOwnerId_) ShowDrinkPanel(*juicer);
        drinkerId = id;
    }
    panelOwnerId_ = drinkerId;
}

// ----------------------------------------------------------------------------------------------------------- the icons

PresentationQuestsJuicer::Wish PresentationQuestsJuicer::WishOf(const PersonJuicer& juicer) {
    const JuiceQuestLogic* const quest = juicer.JuiceQuest();
    if (!quest) return Wish::None;
    // The order of the tests decides. A completed quest comes first, so a selected guest who is
    // still drinking shows no order, and payment is offered only once he has drunk. Selection then
    // outranks a new quest.
    if (quest->Completed()) return juicer.HasDrunk() ? Wish::Pay : Wish::None;
    if (juicer.IsSelected()) return Wish::Order;
    if (quest->IsNew()) return Wish::Unknown;
    return quest->IsReadyToComplete() ? Wish::CanBeServed : Wish::None;
}

void PresentationQuestsJuicer::UpdateOverheadUi(const PersonJuicer& juicer) {
    ICharacterActor& actor = *juicer.GetActor();
    const Wish wish = WishOf(juicer);
    ShownWish& shown = shown_.GetOrAdd(juicer.Id());
    // The second comparison notices that something else has replaced or removed the icon in the
    // meantime; the right one is then hung again although the wish is the same.
    if (wish != shown.wish || shown.icon != actor.GetOverheadUIIcon()) {
        actor.RemoveOverheadUIIcon();
        HangIcon(juicer, wish);
        shown = {wish, actor.GetOverheadUIIcon()};
    }
    // Done on every pass, because the stock in the storage can change while the wish does not.
    if (wish == Wish::Order) orderView_->Show(*juicer.JuiceQuest(), *storage);
}

void PresentationQuestsJuicer::HangIcon(const PersonJuicer& juicer, Wish wish) {
    using enum OverheadUIDataCharacter::State;
    ICharacterActor& actor = *juicer.GetActor();
    if (wish == Wish::None) return;
    if (wish == Wish::Order) {
        // One view serves every guest in turn and is made at the first need. Its handlers are
        // added only here; added at each selection, they would answer a single drop several times.
        if (!orderView_) {
            orderView_.Instantiate(icons_->juicerOrderIcon(), nullptr, /*isPersistent=*/true);
            orderView_->onDrop.Add(this, [this] { logic->TryCompleteSelectedQuest(); });
            orderView_->onKickRequest.Add(this, &PresentationQuestsJuicer::KickSelectedJuicer);
        }
        orderView_.icon->frontIcon = true; // the guest who had it before took that away as he was deselected
        return actor.SetOverheadUIIcon(orderView_);
    }
    const SingleActionIcon::Holder holder(wish == Wish::CanBeServed ? icons_->serveIcon() : icons_->guestIcon());
    // None and Order have returned above, so the last case can only be CanBeServed.
    OverheadUIDataCharacter{wish == Wish::Pay       ? Gold
                            : wish == Wish::Unknown ? Question
                                                    : TimequestNew}
        .ApplyData(*holder.instance);
    // Keeps the id and not the guest, who may be gone by the time of the tap. OnIconClick looks
    // him up again and goes by his state at that moment.
    holder->OnClick().Add(this, [this, id = juicer.Id()] { OnIconClick(id); });
    actor.SetOverheadUIIcon(holder);
    if (auto* const shaking = dynamic_cast<SingleActionAnimatedIcon*>(holder.instance.Get()))
        shaking->SetupForAnimation(SingleActionAnimatedIcon::Animations::Shaking);
}

void PresentationQuestsJuicer::OnIconClick(int id) {
    const auto* const juicer = dynamic_cast<PersonJuicer*>(personManager->GetPerson(id));
    if (juicer && juicer->HasDrunk())
        People().ClaimQuest(id);
    else
        People().SelectCharacter(id);
}

// ---------------------------------------------------------------------------------------------- panels and questions

void PresentationQuestsJuicer::ShowDrinkPanel(PersonJuicer& juicer) const {
    // The panel outlives this call, so the condition holds a handle and counts a vanished guest as
    // finished.
    const auto isOver = [drinker = Handle(&juicer)] {
        return !drinker || !drinker->IsSelected() || !drinker->IsDrinking();
    };
    GUIRoot::View<SkipPanel>().Display(juicer, /*animate=*/false, isOver, {}, Loc::Get("idEating"));
}

void PresentationQuestsJuicer::BuyShortageOfJuices(const JuiceQuestLogic& quest) {
    ConfirmWithBucks* const offer = OfferShortage(*playerProfile, *storage, quest.GetOrder());
    if (!offer) return;
    offer->onOpenShop = {
        this,
        [] { GUIRoot::Instance()->ShowBank(CurrencyType::RavUrora, "PresentationQuestsJuicer:BuyShortageOfFruits"); }};
    offer->onConfirm = {this, [this, id = quest.JuicerId()] {
                            // The quest is looked up again on confirming, since it may have ended
                            // while the pop-up was open; then nothing is bought.
                            const Shared<JuiceQuestLogic> order = logic->GetQuest(id);
                            if (order && logic->BuyShortageOfJuices(*order)) logic->TryCompleteSelectedQuest();
                        }};
}

void PresentationQuestsJuicer::KickSelectedJuicer() {
    const Handle<Person> juicer = personManager->GetPerson(personManager->SelectedCharacterId());
    if (!juicer || logicTutorial->IsAnyBlockingTutorialRunning()) return;
    auto& confirm = GUIRoot::View<ConfirmWnd>();
    confirm.OnCustom({.header = Loc::Get("confirmSkipJuicerHeader"),
                      .text = Loc::Get("confirmSkipJuicerMessage"),
                      .cancelOn = true,
                      .person = dynamic_cast<Object*>(juicer->GetActor())});
    // The id is fixed when the question is asked, so a later change of selection cannot send away
    // somebody else.
    confirm.onConfirm = {juicer.Get(), [this, id = juicer->Id()] { People().KickVisitor(id); }};
}

}
