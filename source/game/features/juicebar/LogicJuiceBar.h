/*  The juice bar: its trees, the queue in which fruit becomes juice, and the count of its guests. Juices are made one
    after the other, and stay in the queue until the player takes them into the storage. What the guests want and pay is
    the matter of JuiceQuestManager.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/features/juicebar/FruitTreeLogic.h"
#include "game/features/juicebar/IJuiceBarViews.h"
#include "game/features/juicebar/ILogicJuiceBar.h"
#include "game/features/juicebar/JuiceBarSaveModel.h"
#include "game/features/juicebar/JuiceOrderLogic.h"
#include "game/gym/rooms/RoomType.h"

namespace Quillfen::Liftora {

class Exercise;
class IEquipmentManager;
class ILogicTutorial;
class IPersonManager;
class IRoomManager;
class JuiceQuestManager;
class PersonJuicer;

class LogicJuiceBar : public LogicComponentOf<IPresentationJuiceBar, LogicJuiceBar>,
                      public ILogicJuiceBar,
                      public IPersistentOf<JuiceBarSaveModel> {
public:
    CanUseFeatureResult GetCanUseMyFeature() const override;
    /*  The wait for the room; null while there is none.  */
    const ITimedProcess* Unlocking() const;
    /*  While the lesson runs there is only apple juice, and all waits are skipped for nothing.  */
    bool IsLessonRunning() const;

    // Recipes.
    /*  Null for something that is no juice.  */
    static const JuiceRecipesTableData* RecipeOf(CommodityType juice);
    /*  The player's level from which there is something to make.  */
    static int LevelMin(); /* Nothing shipped uses it yet. */
    std::vector<CommodityType> GetAvailableJuices() const override;
    std::vector<CommodityType> GetAvailableFruits() const override;
    /*  Different ones, and no more than half of those that there are, rounded up.  */
    std::vector<CommodityType> GetRandomJuices(int count) const;
    /*  Whether the guests want more of it than is stored and ordered.  */
    bool IsJuiceNeeded(CommodityType juiceId) const;

    // Orders.
    const std::vector<Owned<JuiceOrderLogic>>& Orders() const { return orders_; }
    int OrderSlotsAvailable() const { return orderSlotsAvailable_; }
    bool HasFreeSlot() const { return std::ssize(orders_) < orderSlotsAvailable_; }
    /*  Takes the fruit and places an order. Where fruit is missing, the presenter offers it.  */
    [[nodiscard]] bool Make(const JuiceRecipesTableData& recipe);
    /*  The same, once the player has agreed to pay RavUrora for what is missing.  */
    [[nodiscard]] bool BuyShortageOfFruits(const JuiceRecipesTableData& recipe);
    /*  Sorts the queue again; time changes its order.  */
    void CalcOrders();
    /*  One entry for each order that is ready.  */
    std::vector<CommodityType> UncollectedJuices() const;
    /*  Pays out the juice, ready or not, and moves the others on by the time that it had left. False if the storage is
        full.  */
    [[nodiscard]] bool ClaimOrder(const JuiceOrderLogic& order);
    /*  Claims as many as the storage takes.  */
    void ClaimReadyOrders();
    Task<SkipResult> SkipOrder(Handle<JuiceOrderLogic> order, SharedSkipSettings settings);
    /*  The price of the next slot, in RavUrora.  */
    int GetOrderUnlockCost() const;
    void OnOrderSlotUnlockClick();
    const SharedSkipSettings& JuicerOrderSkipSettings() const { return orderSkipSettings_; }

    // Trees.
    /*  The trees by their names, in the order of their table.  */
    const Map<std::string, Owned<FruitTreeLogic>>& FruitTrees() const { return fruitTrees_; }
    bool IsTreeAvailable(int idx) const override;
    [[nodiscard]] bool TryUnlockTree(const std::string& fruitTreeName, bool spendBucksIfNecessary);
    /*  Returns how many were picked, or -1.  */
    int CollectFruitsFromTree(const std::string& fruitTreeName);
    const SharedSkipSettings& FruitTreeSkipSettings() const { return treeSkipSettings_; }

    // Guests.
    int GetEnteredClientsCount() const override { return CountClients(/*withQueue=*/false); }
    int GetCurrentClientsCount() const override { return CountClients(/*withQueue=*/true); }
    int GetMaxClientsCount() const override;
    void TakeIn(Person& visitor, EntranceMode entranceMode) override;
    void Spawn(EntranceMode entranceMode) override;

    // The lesson calls these.
    void SelectFruitTreeByIndex(int index) { presenter->SelectFruitTreeByIndex(index); }
    void ShowMakeJuiceUI() { presenter->ShowMakeJuiceUI(); }

    Event<> onJuiceAddInOrder, onJuiceOrderClaim;
    Event<std::string /*tree*/, int /*fruits*/> onFruitCollected;
    Event<int /*personId*/, int /*equipmentId*/, CommodityType> onJuiceConsumeStarted;
    Event<int /*personId*/, int /*equipmentId*/> onJuiceConsumeEnded;

    JuiceBarSaveModel Serialize() override;
    bool Deserialize(JuiceBarSaveModel save) override;
    void InitDefaultData() override { Deserialize({}); }
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;

private:
    void Start() override;
    void OnGameStarted(const GameStartedData&) override;
    void Update() override;
    void CleanUp() override;

    void AddToOrders(const JuiceRecipesTableData& recipe);
    /*  Tells the player if not.  */
    bool HasRoomInStorage() const;
    void PayOut(const JuiceOrderLogic& order);

    FruitTreeInfo InfoOf(const FruitTreeLogic& tree) const;
    void OnLevelUpEvent(int level);
    void OnRoomUnlockComplete(RoomType roomType);

    int CountClients(bool withQueue) const;
    void OnCharacterTransferEvent(Person& person, RoomType roomType);
    void OnCharacterSwitchExerciseEvent(Person& person, const Exercise&, float speed);
    void StartJuiceConsume(const PersonJuicer& juicer);

    Inject<IAnalytics> analytics{this};
    Inject<IRoomManager> roomManager{this};
    Inject<IPersonManager> personManager{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRewarder> rewarder{this};
    Inject<IStorage> storage{this};
    Inject<ISkipStrategy> skipStrategy{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<IDateTime> dateTime{this};
    Inject<JuiceQuestManager> questManager{this};

    int orderSlotsAvailable_ = JuiceBarSaveModel::DefaultSlotsCount;
    std::vector<Owned<JuiceOrderLogic>> orders_;
    Map<std::string, Owned<FruitTreeLogic>> fruitTrees_;
    Map<std::string, FruitTree> savedTrees_; /* as they were loaded, with those that the table no longer has */
    Unread unread_;
    SharedSkipSettings orderSkipSettings_, treeSkipSettings_;
    bool areTreesShown_ = false;
};

}
