/*
 * Takes the payment for a trainer and sees that he comes. Hire marks the hiring as under way,
 * which turns saving off, takes the price and starts the cut scene. The scene calls MakeTrainer,
 * which creates him and ends that state, and then LetIn, which sends him through the door. If the
 * scene cannot be run, Hire falls back on LetIn, which makes him itself.
 */
#include "game/features/trainers/TrainerHiring.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/IDateTime.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/features/trainers/TrainerAppearance.h"
#include "game/features/tutorials/ICutScenesDirector.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

bool TrainerHiring::CanBegin() const {
    const bool isLessonOn = logicTutorial->IsAnyBlockingTutorialRunning() || logicTutorial->ForceBlockTutorialsStart();
    return !isUnderWay_ && !isLessonOn && !DebugHacks::disableTrainers;
}

// Neither callback is called if hiring cannot begin. When the payment fails, fail is called only
// if coins were short at the start.
Task<> TrainerHiring::Hire(Action success, Action fail) {
    if (!CanBegin()) co_return;
    SetUnderWay(true);
    const int number = trainers->TrainersCount() + 1;
    const SpendingInfo info{"HireTrainer", Format("idx {0}", number)};
    const Cost cost = trainers->HireCost();
    const ItemPrice price = cost.ToItemPrice();
    const bool lacksCoins = price.IsCoinsOnly() && !playerProfile->CanSpend(price);
    // With a price of 500 and 300 coins in the wallet, 200 are to be bought. Used only if
    // lacksCoins is true.
    const int shortage = cost.value - wallet->GetAmountOf(CurrencyType::Coins);
    // The order matters: missing coins are bought and awaited first, and the price is taken only
    // after that has succeeded.
    const bool isPaid =
        (!lacksCoins || co_await BuyMissingCoins(shortage, info)) && playerProfile->SpendMoney(price, info);
    if (!isPaid) {
        // Otherwise CanBegin would refuse the next hiring and saving would stay off.
        SetUnderWay(false);
        if (lacksCoins && fail) fail();
        co_return;
    }
    analytics->GameEvent("Hire Trainer", {{"Player Level", playerProfile->Level()}, {"Trainer id", number}});
    PlayArrival();
    if (success) success();
}

Task<bool> TrainerHiring::BuyMissingCoins(int count, SpendingInfo info) {
    Completion<bool> hasBought;
    playerProfile->BuyCurrenciesForBucks(
        {Coins(count)}, std::move(info), [hasBought]() mutable { hasBought.Complete(true); },
        [hasBought]() mutable { hasBought.Complete(false); });
    co_return co_await hasBought;
}

void TrainerHiring::PlayArrival() {
    try {
        cutScenesDirector->Run(ICutScenesDirector::NewTrainer);
    } catch (const std::exception& error) {
        Debug::LogError("[Trainers] The arrival cannot be played, so the trainer just comes: {0}", error.what());
        // The hiring is still under way here, so LetIn makes the trainer first.
        LetIn().Detach();
    }
}

Task<Handle<Person>> TrainerHiring::MakeTrainer() {
    // The list does not hold the new one yet, so its length is his index: with two others he gets
    // 2, and with it the look and name of that index.
    const std::vector<PersonTrainer*> others = trainers->Trainers();
    const int index = static_cast<int>(others.size());
    // Their order is that of these dates, also after a clock was set back.
    const DateTime hiredAt =
        std::max(dateTime->UtcNow(), others.empty() ? DateTime::least : others.back()->SpawnTime());
    const auto record = std::make_shared<PersonTrainerData>(Constants::InvalidId, /*level=*/1, RoomType::Club, hiredAt);
    record->appearance = TrainerAppearance::GetTrainerAppearance(index);
    const TrainerName* const name = DataTables::Instance().trainerNames.Find(index);
    record->name = name ? name->name : Loc::Get("idTrainerNumber", index);

    trainer_ =
        personManager->Create(record, [record] { return Make<PersonTrainer>(record); }, {}, EntranceMode::NoMove);
    // Must come after Create, for it turns saving on again, and a save before that would hold the
    // payment but no trainer.
    SetUnderWay(false);
    return *trainer_;
}

Task<> TrainerHiring::LetIn() {
    // MakeTrainer is no coroutine, so trainer_ is set when it returns, even if he is still being
    // made.
    if (isUnderWay_) MakeTrainer().Detach();
    if (!trainer_) co_return;
    const Handle<Person> trainer = co_await *trainer_;
    if (trainer && trainer->State() == PersonState::Entering && !trainer->FindTask<TaskGoto>())
        trainer->EnterRoom(EntranceMode::ImmediateEntranceFast);
}

void TrainerHiring::SetUnderWay(bool isUnderWay) {
    // Listeners are told only of a change, so setting the same value twice does nothing.
    if (std::exchange(isUnderWay_, isUnderWay) == isUnderWay) return;
    changeSaveBehaviour->Dispatch(isUnderWay ? SaveBehaviour::SaveDisabled : SaveBehaviour::SaveEnabled,
                                  SaveBlockingContext::TrainerSequence);
}

}
