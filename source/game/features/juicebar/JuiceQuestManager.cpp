/*
 * Keeps the quests of the bar's guests from the drawing of the juices to the payment. A quest is
 * tied to its guest by id alone, so counting, serving and paying look him up anew through JuicerOf
 * and have to cope with finding none. Selecting a guest remembers his quest;
 * TryCompleteSelectedQuest then serves that one, which sets him drinking, completes the objectives
 * and takes the juices from the storage. Once the quest is claimed it is removed first and paid
 * after. On loading, Deserialize rebuilds the quests and OnPostLoad drops those whose guest is
 * gone.
 */
#include "game/features/juicebar/JuiceQuestManager.h"

#include "engine/container/Context.h"
#include "engine/values/Random.h"
#include "game/core/config/DataTables.h"
#include "game/core/saves/SaveSignals.h"
#include "game/features/juicebar/JuiceBarEvents.h"
#include "game/features/juicebar/LogicJuiceBar.h"
#include "game/features/juicebar/PersonJuicer.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/storage/IStorage.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
/*  From each of these levels on, an order may have one juice more.  */
constexpr int levelsOfLargerOrders[] = {11, 16, 21};

// Counts the steps reached: level 10 gives 1, level 11 gives 2, level 16 gives 3, and from 21 on
// it is 4, which is all that maxObjectives lets in.
int MostJuicesAt(int level) {
    return 1 + static_cast<int>(std::ranges::count_if(levelsOfLargerOrders, [=](int from) { return level >= from; }));
}
}

bool BuyShortage(IPlayerProfileManager& playerProfile, const IStorage& storage, const Cost& needed,
                 const SpendingInfo& info) {
    const ItemPrice price = needed.ToItemPrice();
    // No shortage means nothing to buy, and that counts as success.
    const std::optional<ItemPrice> shortage = playerProfile.GetPriceShortage(price);
    if (!shortage) return true;
    const int bucks = storage.GetExtraBucksPrice(price, nullptr, /*includeCoins=*/true);
    // The payment comes first: if it is refused, nothing has been added yet.
    if (!playerProfile.SpendMoney(ItemPrice(RavUrora(bucks)), info)) return false;
    playerProfile.AddPriceAsReward(*shortage, info, /*forceResourceAdd=*/true, /*fx=*/false);
    return true;
}

void JuiceQuestManager::Start() {
    BaseQuestManager::Start();
    selectPerson->AddListener(this, &JuiceQuestManager::OnSelectPerson);
}

// ------------------------------------------------------------------------------------------------------------ the list

Shared<JuiceQuestLogic> JuiceQuestManager::InsertEmptyQuest(Shared<JuiceQuestData> data) {
    const Shared<JuiceQuestLogic> quest =
        binder->Create<JuiceQuestLogic>(std::move(data), rewardModifiersFactory->CreateList());
    InsertQuest(quest, 0);
    return quest;
}

Shared<JuiceQuestLogic> JuiceQuestManager::NewQuest(Shared<JuiceQuestData> juiceQuestData) {
    const Shared<JuiceQuestLogic> quest = InsertEmptyQuest(std::move(juiceQuestData));
    // Whole leaves out its upper bound, hence the + 1: at level 16 it is called with 1 and 4 and
    // gives 1, 2 or 3.
    const int count = Random::Shared().Whole(1, MostJuicesAt(playerProfile->Level()) + 1);
    for (const CommodityType juice : logicJuiceBar->GetRandomJuices(count))
        quest->AddObjective({{.iterationsGoal = 1}, juice, /*amount=*/1});
    saveRequested->Dispatch(SaveType::OnThisFrame);
    return quest;
}

Shared<JuiceQuestLogic> JuiceQuestManager::GetQuest(int juicerId) const {
    const auto* const found = quests.Find([&](const auto& quest) { return quest->JuicerId() == juicerId; });
    return found ? *found : nullptr;
}

PersonJuicer* JuiceQuestManager::JuicerOf(const JuiceQuestLogic& quest) const {
    return dynamic_cast<PersonJuicer*>(personManager->GetPerson(quest.JuicerId()));
}

// Adds a save request to the base method; OnPostLoad calls the base directly and asks for none.
void JuiceQuestManager::RemoveQuest(const JuiceQuestLogic& quest) {
    BaseQuestManager::RemoveQuest(quest);
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

int JuiceQuestManager::CountJuiceInQuests(CommodityType juiceId) const {
    int count = 0;
    for (const Shared<JuiceQuestLogic>& quest : quests) {
        const PersonJuicer* const juicer = JuicerOf(*quest);
        // Whoever has begun to drink needs no more juice, and a quest without its guest will not
        // be served.
        if (juicer && !quest->IsNew() && !juicer->DrinkStarted()) count += quest->CountJuiceInObjectives(juiceId);
    }
    return count;
}

// ------------------------------------------------------------------------------------------------------------- serving

void JuiceQuestManager::OnSelectPerson(Handle<Person> person, bool, bool) {
    const auto* const juicer = dynamic_cast<const PersonJuicer*>(person.Get());
    // Selecting someone else leaves the last quest in place.
    if (!juicer) return;
    // Null after he has paid, which clears the selection.
    lastSelectedQuest_ = juicer->JuiceQuest();
    if (lastSelectedQuest_ && presenter) presenter->UpdateOrder(*lastSelectedQuest_);
}

bool JuiceQuestManager::TryCompleteSelectedQuest() {
    if (!lastSelectedQuest_) {
        Debug::LogError("TryCompleteSelectedQuest lastSelectedQuest == null");
        return false;
    }
    JuiceQuestLogic& quest = *lastSelectedQuest_;
    if (quest.Completed()) {
        Debug::LogError("TryCompleteSelectedQuest : quest already completed");
        return false;
    }
    // During a blocking tutorial he is served whatever the storage holds, and nothing is taken out
    // of it.
    const bool isOnTheHouse = logicTutorial->IsAnyBlockingTutorialRunning();
    if (isOnTheHouse || quest.IsReadyToComplete()) return Serve(quest, isOnTheHouse);
    // Nobody is served by this call, even where the purchase goes through.
    presenter->BuyShortageOfJuices(quest);
    return false;
}

// Without the guest, the exercise or his consent to drink we return before the objectives are
// completed, and the quest stays open to another try.
bool JuiceQuestManager::Serve(JuiceQuestLogic& quest, bool isOnTheHouse) {
    PersonJuicer* const juicer = JuicerOf(quest);
    if (!juicer) {
        Debug::LogError("TryCompleteSelectedQuest wrong juicer ID");
        return false;
    }
    const Shared<Exercise>* const drinking = DataTables::Instance().exercises.Find(quest.GetExerciseId());
    if (!drinking) {
        Debug::LogError("JuiceQuestManager : Cannot find drinking exercise with id: {0}", quest.GetExerciseId());
        return false;
    }
    // The exercise is that of the first juice, but the time covers all of them.
    if (!juicer->Drink(**drinking, TimeSpan::FromSeconds(quest.GetDrinkSeconds()))) {
        Debug::LogWarning("JuiceQuestManager : juicer can't drink");
        return false;
    }
    quest.CompleteAllObjectives();
    saveRequested->Dispatch(SaveType::OnThisFrame);
    return isOnTheHouse || playerProfile->SpendMoney(quest.GetOrder().ToItemPrice(), {});
}

bool JuiceQuestManager::BuyShortageOfJuices(const JuiceQuestLogic& quest) {
    return BuyShortage(*playerProfile, *storage, quest.GetOrder(), {});
}

// -------------------------------------------------------------------------------------------------------------- paying

void JuiceQuestManager::OnQuestClaimed(Handle<JuiceQuestLogic> quest) {
    // The reward and the guest are fetched before RemoveQuest, for the quest may not outlive it.
    const QuestRewards promised = quest->Reward();
    PersonJuicer* const juicer = JuicerOf(*quest);
    RemoveQuest(*quest);
    if (juicer) juicer->RemoveQuest();

    Pay(promised, juicer);
    CompleteJuiceQuest::Send();
    analytics->GameEvent("Juicer Quest",
                         {{"Level", playerProfile->Level()},
                          {"Reward Coins amount", promised.GetCoins().value_or(CurrencyQuestRewardItem{}).ToString()},
                          {"Reward XP amount", promised.Experience().value_or(ExpQuestRewardItem{}).ToString()}});
    onQuestClaimed();
}

void JuiceQuestManager::Pay(const QuestRewards& promised, const PersonJuicer* juicer) {
    // Items that are neither currency nor experience are passed over.
    Rewards pay;
    for (const QuestRewardItem& item : promised.RewardItems())
        if (const auto* const money = std::get_if<CurrencyQuestRewardItem>(&item))
            pay.push_back(
                MakeShared<CurrencyReward>(money->CalculateTotalReward(), SpendingInfo{"ClientQuest", "ClientQuest"}));
    if (const auto experience = promised.Experience()) pay.push_back(MakeShared<ExpReward>(experience->baseReward));

    // Rewards fly from the finger, and no finger has asked a guest who pays as he leaves.
    if (juicer && juicer->State() == PersonState::Workout) return rewarder->GiveRewards(pay);
    for (const Shared<Reward>& reward : pay) rewarder->GiveReward(RewardOptions::AtOnce(reward));
}

// -------------------------------------------------------------------------------------------------------------- saving

JuiceQuestsSaveModel JuiceQuestManager::Serialize() {
    JuiceQuestsSaveModel save;
    for (const Shared<JuiceQuestLogic>& quest : quests) {
        save.questsData.push_back(quest->Serialize());
        // Objectives are saved in one flat list, so each takes the guest's id along for
        // Deserialize to match.
        for (const auto& objective : quest->Objectives())
            save.questsObjectiveData.push_back({quest->JuicerId(), objective->GetData()});
    }
    return save;
}

bool JuiceQuestManager::Deserialize(JuiceQuestsSaveModel save) {
    for (const Shared<JuiceQuestData>& data : save.questsData) {
        if (!data) continue;
        if (data->juicerId == Constants::InvalidId && !data->timer)
            Debug::LogError("JuiceQuestManager.IPersistent.Deserialize juicerId == -1 && timer == null");
        const Shared<JuiceQuestLogic> quest = InsertEmptyQuest(data);
        // AddObjective applies its limit and looks the recipe up again, so an objective whose
        // juice has left the table is dropped here, and its quest stays.
        for (const auto& [juicerId, objective] : save.questsObjectiveData)
            if (juicerId == data->juicerId) quest->AddObjective(objective);
    }
    return true;
}

// Needs the persons to be loaded by now: JuicerOf would otherwise find nobody, and the quests of
// waiting guests would be thrown away. A guest who is set aside keeps his quest even though
// JuicerOf may not find him.
Task<> JuiceQuestManager::OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) {
    for (const Handle<JuiceQuestLogic>& quest : Quests()) {
        quest->OnPostLoad(timePassedSinceSave, loadTimeUtc);
        // Older saves kept the quests of guests who had left. A new guest with that id would inherit one.
        if (!JuicerOf(*quest) && !personManager->IsSetAside(quest->JuicerId())) BaseQuestManager::RemoveQuest(*quest);
    }
    co_return;
}

}
