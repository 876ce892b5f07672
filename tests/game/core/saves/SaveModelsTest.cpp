/*  Save models go through the file and come back as they were.  */
#include "engine/Play.h"
#include "game/app/wiring/Features.h"
#include "game/core/config/Configured.h"
#include "game/core/config/DataTables.h"
#include "game/core/saves/SaveFiles.h"
#include "game/features/achievements/RankAchievementsSaveModel.h"
#include "game/features/dailybonus/DailyBonusLogic.h"
#include "game/features/dailyquests/DailyQuestsSaveModel.h"
#include "game/features/juicebar/JuiceBarSaveModel.h"
#include "game/features/news/NewsSaveModel.h"
#include "game/features/sport/SportShopSaveModel.h"
#include "game/features/sport/lanequests/SportQuestData.h"
#include "game/features/tutorials/TutorialSaveModel.h"
#include "game/features/visitors/VisitorQuestsSaveModel.h"
#include "game/gym/equipment/EquipmentSaveModel.h"
#include "game/gym/persons/CharactersSaveModel.h"
#include "game/gym/rooms/RoomData.h"
#include "game/player/economy/Wallet.h"
#include "game/player/profile/ProfileSaveModel.h"
#include "game/player/rewards/RewardData.h"
#include "game/player/rewards/Rewarder.h"
#include "game/player/storage/Storage.h"
#include "game/services/legal/UserLegal.h"
#include "game/shop/catalog/ShopSaveModel.h"
#include "game/shop/growthfund/GrowthFundSaveModel.h"
#include "game/shop/iap/PurchasesSaveModel.h"
#include "game/shop/proteinbank/LogicProteinBankOffer.h"

namespace Quillfen::Liftora {
namespace {

// Reads save models from JSON, takes them through the packed bytes and checks that the same JSON
// comes out. ExpectUnchanged tries the demo friend's component, if the demo save has it, and then
// a handmade text; both go to ExpectRoundTrip, which compares. The serializer gets its providers
// from tables that the constructor has filled before.
class SaveModelsTest : public PlayTest {
protected:
    SaveModelsTest() {
        Features::RegisterClasses();
        configured.Fill(tables);
        saves.Give<IExerciseProvider>(tables).Give<IEstateTypeProvider>(tables);
    }

    template <class Model> void ExpectRoundTrip(const Json& written) {
        // The model is read and written twice, first from the given text and then from the packed
        // bytes. The end is compared with the given text and not with the first writing, so a
        // member lost in the first reading shows too. As texts are compared, the members must
        // stand in the order in which the model writes them.
        Model read, again;
        saves.Read(written, read);
        saves.Read(UnpackSave(PackSave(saves.Write(read))), again);
        EXPECT_EQ(saves.Write(again).Write(1), written.Write(1));
    }

    /*  Tries the demo friend's component, and one with every member off its default.  */
    template <class Model> void ExpectUnchanged(std::string_view unusual) {
        if (demo.Has(Model::SaveComponent)) ExpectRoundTrip<Model>(demo[Model::SaveComponent]);
        // A member at its default can be left out in writing, as EquipmentData does, and would
        // then be missing from the result.
        ExpectRoundTrip<Model>(Json::Parse(unusual));
    }

    Configured configured;
    // Stands before `saves`, and so outlives the serializer that is given it.
    DataTables tables;
    Serializer saves{Rules::Save};
    const Json demo = *Resources::Load<Json>("Saves/savegame_demo");
};

TEST_F(SaveModelsTest, ComeBackFromTheFileUnchanged) {
    ExpectUnchanged<GrowthFundSaveModel>(
        R"({"GrowthFundUnitSaveData": [{"Id": "f1", "IsCollected": true}], "GrowthFundSaveData": {"PremiumIsBought": true}})");
    // The names are those of the file, adverticementsData included. With another spelling in the
    // model this text would not come back.
    ExpectUnchanged<ProfileSaveModel>(
        R"({"data": {"fitPoints": 3, "level": 4, "experience": 20, "experienceFract": 0.25,
        "alreadyRateUs": true, "alreadyShowAds": true, "wasConnectToFacebook": true},
        "adverticementsData": {"curPeriodTimeLeft": 1.5, "videoWatchedCount": 2}})");
    // JSON has only texts as keys, so 33 stands in quotes while its value 6 does not. Two floor
    // tiles are enough here, as reading the model does not complain about their number.
    ExpectUnchanged<RoomsSaveModel>(R"({"roomsData": {"Club": {"currentSize": {"x": 3, "y": 4},
        "blocks": [{"coordinates": {"x": 1, "y": 2}, "floorTiles": [7, 8], "defaultWall": 5, "walls": {"33": 6}}],
        "expandLevel": 2, "expandUnlockTimer": {"secondsTotal": 9.0, "secondsToFinish": 1.5}}}})");
    ExpectRoundTrip<VisitorQuestsSaveModel>(demo[VisitorQuestsSaveModel::SaveComponent]);
    ExpectUnchanged<WalletSaveModel>(R"({"accounts": [{"currency": "Platinum", "amount": 5, "spent": 6}]})");
    ExpectUnchanged<StorageSaveModel>(R"({"resources": {"Equip_01": 2}, "capacityIdx": 3})");
    // The null holds the first place in the list. If it were dropped, the claimed item would move
    // from index 1 to index 0.
    ExpectUnchanged<DailyBonusSaveModel>(R"({"data": {"dayNumber": 1, "acceptedByUser": true}, "items": [null,
        {"data": {"reward": {"type": "CoinsOnly", "value": 5, "level": 0, "resources": {}}, "claimed": true}}]})");
    // $type tells the class of each reward, and once more that of the currency inside "b", which
    // lies in another assembly. "b" also shows that an Amount of 0 and a SpendingInfo of null are
    // written out.
    ExpectUnchanged<RewarderSaveModel>(R"({"DelayRewards": {
        "a": {"$type": "Quillfen.Liftora.Rewards.Data.Types.ResourcesRewardData, Liftora", "Amount": 2, "TypeId": "Equip_01",
              "Info": {"ItemType": "Quest", "ItemId": "Daily"}, "Force": true},
        "b": {"$type": "Quillfen.Liftora.Rewards.Data.Types.CurrencyRewardData, Liftora", "Amount": 0,
              "Currency": {"$type": "Quillfen.Liftora.Currencies.Coins, Liftora.Currencies", "Amount": 250},
              "SpendingInfo": null, "IsInApp": true}}})");
    ExpectUnchanged<TutorialSaveModel>(R"({"finishedTutorials": ["TutorBuyEquipQuest"]})");
    // The 9.0 of a timer must keep its decimal; written as 9 it would differ in the comparison.
    ExpectUnchanged<JuiceBarSaveModel>(R"({"orderSlotsAvailable": 4,
        "orders": [{"id": "Equip_01", "time": {"secondsTotal": 9.0, "secondsToFinish": 1.5}}],
        "fruitTrees": {"Tree": {"unlocked": true, "maxFruitsRegenTimer": {"secondsTotal": 9.0, "secondsToFinish": 1.5}, "numFruits": 3}}})");
    // The second item has no Message and no CurrenciesReward, and these must stay absent rather
    // than come back as empty lists, while its false values are written. Its date is the very
    // start of the year 1, and the other one has a fraction of a second with seven decimals.
    ExpectUnchanged<NewsSaveModel>(R"({"News": [
        {"Id": "a", "Message": [{"Language": "de", "Text": "Grüße"}], "Date": "2026-05-01T12:00:00.2500000Z", "IsAcquired": true,
         "FullSerialization": true, "ShowOnstartup": true, "CurrenciesReward": [{"type": "Coins", "amount": 5}]},
        {"Id": "b", "Date": "0001-01-01T00:00:00.0000000Z", "IsAcquired": false, "FullSerialization": false, "ShowOnstartup": false}]})");
    // The date is the last moment of the year 9999 that seven decimals can express. Rounding it up
    // would lead to a year of five digits.
    ExpectUnchanged<PurchasesSaveModel>(
        R"({"purchaseHistory": [{"inAppId": "pack", "platform": "Linux", "store": "Test",
        "purchaseDate": "9999-12-31T23:59:59.9999999Z", "transactionId": "t7", "appVersion": "0.1", "moneySpent": 4.99}],
        "pendingPurchases": ["t8"]})");
    // $ref names the quest that $id marks as 1: the list holds one quest twice, and writing must
    // refer to it and not repeat it. The time 63913233600.5 needs double precision, as the 24 bits
    // of a single-precision number cannot hold the half.
    ExpectUnchanged<DailyQuestsSaveModel>(R"({"questsData": [{"$id": "1", "claimed": true, "deleted": true, "type": 1,
        "iterationsDone": 2, "timer": {"secondsTotal": 9.0, "secondsToFinish": 1.5}, "isNew": false, "shouldBecomeSportsman": true,
        "dailyQuestType": 4, "iterationsGoal": 5, "relatedId": 6, "exercise": 13, "equipment": 1, "complexity": 0.5,
        "rewardCoins": 7, "rewardExp": 8, "rewardResource": {"Equip_01": 2}, "Grade": 1}, {"$ref": "1"}],
        "lastClaimed": {"BackPack": 63913233600.5}})");
    ExpectUnchanged<RankAchievementsSaveModel>(
        R"({"currentRank": 3, "tasksData": [{"task": {"rank": 3, "type": 2, "goal": 5,
        "id": 9, "reward": 4, "parameter": "Club"}, "stepsCompleted": 2, "claimed": true, "reported": true}]})");
    // A new piece is written without its state, editable and occupantCharacterId, so they stand
    // here only because their values are unusual.
    ExpectUnchanged<EquipmentSaveModel>(R"({"equipmentData": [{"id": 4, "estateType": 5,
        "placement": {"Position": {"x": 1, "y": 2}, "Heading": 3}, "state": "Repairing", "roomName": "SportClub",
        "staticEquipmentName": "slot", "editable": false, "occupantCharacterId": 6, "assemblyTotalTime": 1.5,
        "assemblyEndTime": "2026-05-01T12:00:00.2500000Z", "health": 7, "upgradeLevel": 2}]})");
    ExpectUnchanged<ShopSaveModel>(R"({"purchasedWalls": [3], "purchasedFloors": [0, 2],
        "newItems": [{"category": "Decor", "id": 101}],
        "sportResTimers": {"Sport_01": {"secondsTotal": 9.0, "secondsToFinish": 1.5}}})");
    ExpectUnchanged<SportShopSaveModel>(R"({"cooldownTimers": {"3": {"secondsTotal": 9.0, "secondsToFinish": 1.5}},
        "stackInfosData": {"3": {"count": 1, "stackSize": 4}}})");
    ExpectUnchanged<LegalSaveModel>(
        R"({"IsUnder16": true, "TermsOfUseAccepted": true, "LastAcceptedTermsOfUseVersion": 2,
        "PersonalDataProcessingConsentGiven": true})");
    // Durations come back in full, with the parts that are 0 written out. The demo save is not
    // asked for this component; the text is the only trial.
    ExpectRoundTrip<ProteinBankOfferSaveModel>(Json::Parse(R"({"SaveData": {"CurrentCurrencyAmount": 70,
        "OfferEndTime": "2026-05-01T12:00:00.2500000Z", "ReachedMilestones": [20, 60], "OfferState": 5,
        "TemplatesCooldownAfterCompletion": {"saver": "0001-01-01T00:00:00.0000000Z"}, "Id": "videos", "Number": 2},
        "Template": {"UnlockLevel": 24, "RewardMilestones": [3, 6], "CompleteMilestonesRewardMultipliers": [1, 2],
        "OfferActionValue": 1, "BasicOfferRewardAmount": 2, "TimeForCompletion": "3d 0h 0m 0s",
        "RepeatInterval": "7d 0h 0m 0s", "ClaimButtonCondition": "Ad", "BasicOfferRewardType": "Platinum",
        "InteractableOfferActions": ["RewardedVideo"], "HudIconId": 1, "ActionIconId": 2, "InAppId": "small",
        "DescriptionTextId": "text"}})"));
    // A component can come back whole and still cause a complaint, so the log must be empty as
    // well.
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(SaveModelsTest, ThingsThatOnlyANewerGameKnowsAreKeptForIt) {
    // This version knows neither Tool_x nor Tool_y. One stands before Equip_01 and one after it,
    // so the round trip also shows that they keep their places.
    const Json written = Json::Parse(R"({"resources": {"Tool_x": 5, "Equip_01": 2, "Tool_y": 7}, "capacityIdx": 3})");
    ExpectRoundTrip<StorageSaveModel>(written);
    StorageSaveModel read;
    saves.Read(written, read);
    // The game sees only what it knows: Equip_01 is the Wrench, and the two tools do not turn up
    // among the amounts.
    EXPECT_EQ(read.resources, (IStorage::Amounts{{CommodityType::Wrench, 2}}));

    // Writes a record as it is, sets one member to JSON that has something unknown in it, and
    // sends the result round. The class to read it with is deduced from the record.
    const auto expectKept = [this]<class Record>(Record record, std::string_view member, std::string_view list) {
        Json save = saves.Write(record);
        save.Set(member, Json::Parse(list));
        ExpectRoundTrip<Record>(save);
    };
    expectKept(Cost(Cost::ResourcesOnly, 5), "resources", R"({"Tool_x": 5})");
    // Here and in the next case known and unknown things are mixed: keeping the one must not lose
    // the other.
    expectKept(DailyQuestData(), "rewardResource", R"({"Tool_x": 5, "Equip_01": 2})");
    expectKept(SportLaneQuestData(), "rewards", R"([{"rewardType": "Resource", "itemId": "Tool_x", "count": 5},
                                                    {"rewardType": "Coin", "itemId": null, "count": 2}])");
    expectKept(JuiceBarSaveModel(), "orders",
               R"([{"id": "Juice_x", "time": {"secondsTotal": 9.0, "secondsToFinish": 1.5}}])");
    expectKept(PurchasesSaveModel(), "openSales",
               R"([{"inAppId": "pack", "goods": {"currencies": {}, "resources": {"Tool_x": 5}, "level": 0}}])");
}

/*  The demo friend's pieces and people refer to his quests, and are tried with them in SavedRecordsTest.  */
TEST_F(SaveModelsTest, PiecesAndPeopleComeBackFromTheFileUnchanged) {
    // Zero is a value of its own here. A new piece has a health of 80, and its occupant is left
    // out in writing, so both zeros must be written or they would come back as something else.
    ExpectRoundTrip<EquipmentSaveModel>(Json::Parse(R"({"equipmentData": [{"id": 4, "estateType": 1,
        "placement": {"Position": {"x": 2, "y": 3}, "Heading": 1}, "state": "Working", "roomName": "SportClub",
        "staticEquipmentName": "slot", "editable": false, "occupantCharacterId": 0, "assemblyTotalTime": 9.5,
        "assemblyEndTime": "2026-05-01T12:00:00.2500000Z", "health": 0, "upgradeLevel": 2}]})"));
    // clientIds has four places, and a new trainer has -1 in each. The two that are still -1 must
    // keep their positions between the clients 1 and 5.
    ExpectRoundTrip<CharactersSaveModel>(Json::Parse(R"({"personsData": [{
        "$type": "Quillfen.Liftora.Data.Person.PersonTrainerData, Liftora",
        "appearance": {"bodyParts": [{"meshIdx": 1, "clothesIdx": 2}, {"meshIdx": 0, "clothesIdx": 3}, {"meshIdx": 0, "clothesIdx": 4}],
                       "gender": "Male", "race": "Black", "visibleMood": "Sad", "bodyType": "Strong", "viewType": "Trainer"},
        "exerciseEndTime": "2026-05-01T12:00:00.2500000Z", "exerciseInitiator": "Auto", "exerciseTotalTime": 9.5,
        "heading": 90.5, "id": 7, "level": 3, "name": "Zoë", "position": {"x": 2, "y": 3}, "roomName": "SportClub",
        "spawnTime": "2026-04-01T12:00:00.0000000Z", "state": "Workout", "workoutEquipmentId": 4, "workoutExercise": 13,
        "experience": 20, "clientIds": [1, -1, 5, -1], "expFract": 0.25, "manualLevel": 2}], "sportsmenStorageLevel": 2})"));
    EXPECT_THAT(log.lines, IsEmpty());
}

}
}
