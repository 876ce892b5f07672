/*  Guests come, train, pay and leave, whatever happens in between.  */
#include "engine/navigation/Navigation.h"
#include "game/core/config/DataTables.h"
#include "game/core/state/DebugSettings.h"
#include "game/features/visitors/IClubVisitors.h"
#include "game/features/visitors/VisitorFactory.h"
#include "game/features/visitors/VisitorQuestGenerator.h"
#include "game/features/visitors/VisitorQuestsManager.h"
#include "game/gym/equipment/view/EquipmentLook.h"
#include "game/gym/exercises/ExerciseEquipSelector.h"
#include "game/gym/navigation/Destination.h"
#include "game/gym/persons/CharactersBalanceData.h"
#include "game/gym/persons/PersonPasserby.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "play/Guests.h"
#include "play/Pieces.h"
#include "play/Riches.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;
using Kinds::bench, Kinds::treadmill;

// Each test gets a Playthrough of its own, and any error gathered in it fails the test at the end,
// even where the test itself asks nothing about errors. Warnings count only in the tests that look
// at them.
class VisitorsTest : public Test {
protected:
    void TearDown() override { EXPECT_THAT(play.errors, IsEmpty()); }

    /*  He comes whether or not the club has room, and wants the first exercise of that kind of machine.  */
    PersonVisitor& Invite(int kind, int times = 1) {
        // He is made without moving, so that his wish can be set before EnterRoom starts him on
        // his way in.
        PersonVisitor& guest = *play.Gym().Get<IClubVisitors>().CreateClubVisitor(EntranceMode::NoMove).Result();
        guest.predefinedQuestObjectives = {VisitorFactory::PrepareQuestData(kind, times)};
        guest.EnterRoom(EntranceMode::ImmediateEntranceFast);
        return guest;
    }
    // Returns only when he is idle inside and can be sent to train; Invite returns while he may
    // still be on his way. After a restart the reference is of no use, and tests look him up again
    // by his id.
    PersonVisitor& Welcome(int kind, int times = 1) {
        PersonVisitor& guest = Invite(kind, times);
        WaitForState(play, guest, PersonState::Idle);
        return guest;
    }
    static Exercise::Profits ProfitsOn(int kind) {
        return DataTables::Instance().estateTypes[kind]->exercises[0]->profits;
    }
    int Experience() { return play.Gym().Get<ILogicPlayerProfile>().Experience(); }
    VisitorQuestsManager& Quests() { return play.Gym().Get<VisitorQuestsManager>(); }

    Playthrough play;
};

// He trains twice, once on the plain piece and once after its upgrade, and pays for each at its
// own rate. With 50 coins an exercise and a multiplier of 1.5 that makes 50 + 75 = 125.
TEST_F(VisitorsTest, AGuestPaysExactlyWhatHisExercisesAreWorthAndMoreOnAnUpgradedPiece) {
    play.EnterAt(10);
    const auto& upgrades = DataTables::Instance().balanceData.equipment.upgrades;
    const auto [coins, exp, fitpoints] = ProfitsOn(treadmill);
    const int coinsBefore = CoinsOf(play), experienceBefore = Experience();
    // A handle and not a reference, because he is destroyed before the test ends and the wait
    // below asks the handle whether he still exists.
    const Handle<PersonVisitor> guest = &Welcome(treadmill, 2);

    Equipment& piece = SendToTrain(play, *guest);
    WaitForState(play, *guest, PersonState::ExerciseComplete, 200);
    // One exercise of two is done, so he may not be claimed yet, and his body has not changed
    // either. Both change with the second.
    EXPECT_FALSE(guest->ClaimQuestRequest(/*forceClaim=*/false));
    EXPECT_EQ(guest->Appearance().bodyType, PersonAppearance::BodyType::Normal);

    piece.Upgrade();
    // Asked after the first exercise and before the second, yet it covers the whole quest, since
    // it is compared below with all the coins that he brings.
    const auto promised = guest->VisitorQuest()->CalculateEstimatedRewardsForEquipment(piece).GetCoins();
    SendToTrain(play, *guest);
    WaitForState(play, *guest, PersonState::ExerciseComplete, 200);
    EXPECT_EQ(guest->Appearance().bodyType, PersonAppearance::BodyType::Strong);
    EXPECT_TRUE(guest->ClaimQuestRequest(/*forceClaim=*/false));
    // The same quest claimed again must be refused, or he would pay twice; the exact sum below
    // would show that too.
    EXPECT_FALSE(guest->ClaimQuestRequest(/*forceClaim=*/false));

    play.WaitUntil("he has gone", [&] { return !guest; }, 60);
    EXPECT_EQ(CoinsOf(play) - coinsBefore,
              coins + static_cast<int>(upgrades.coinsRewardMultipliers[1] * static_cast<float>(coins)));
    // The promise may differ by one coin, because the sum above cuts off fractions when it turns
    // into whole coins.
    EXPECT_NEAR(CoinsOf(play) - coinsBefore, promised->baseReward.amount + promised->bonusMinReward, 1);
    EXPECT_EQ(Experience() - experienceBefore,
              exp + static_cast<int>(upgrades.experienceRewardMultipliers[1] * static_cast<float>(exp)));
    EXPECT_THAT(play.warnings, IsEmpty());
}

// Tapping the machine while a guest is selected opens the list of exercises. One tap on the ground
// outside must then clear the guest, the machine and the list together.
TEST_F(VisitorsTest, ATapBesideTheGymPutsAwayWhatIsSelectedAndSendsNobodyThere) {
    play.EnterAt(5);
    PersonVisitor& guest = Welcome(bench);
    const Equipment& machine = PieceOf(play, bench);
    TapGuest(play, guest);
    play.Tap(ActorOf(play, machine).Look());
    play.WaitToSee("ExerciseSelector/Exercise1");
    play.Tap(Vector3(-2, 0, 9)); // the pavement
    play.Wait(0.6);
    EXPECT_FALSE(guest.IsSelected() || PiecesOf(play).HasSelection());
    EXPECT_FALSE(play.Sees("ExerciseSelector/Exercise1"));
}

// The bystander is put on the very spot where the guest will step off. The guest must find another
// one, for if the bystander ends up 0.05 or more from the spot he counts as pushed.
TEST_F(VisitorsTest, NobodyStepsOffAMachineIntoSomebodyWhoStandsThere) {
    play.EnterAt(5);
    PersonVisitor& guest = Welcome(bench);
    // He wishes for another kind of machine, so he does not compete with the guest for the bench.
    const PersonVisitor& bystander = Welcome(treadmill);
    LetGuestsStandStill(play);
    const Equipment& machine = SendToTrain(play, guest);
    WaitForState(play, guest, PersonState::Workout);
    play.Wait(2); // until he has left the place where he will step off
    // The place is read while the guest still trains, so that the bystander stands there well
    // before the exercise ends.
    const Vector3 place = ActorOf(play, machine).GetLeavingPoint().position;
    bystander.GetActor()->TeleportTo(place);
    WaitForState(play, guest, PersonState::ExerciseComplete, 200);
    play.Wait(2);
    EXPECT_LT(glm::distance(bystander.GetActor()->Position(), place), 0.05f) << "he has been pushed away";
}

// Every usable piece in the club is tried with a single actor, who is set down at the end of an
// exercise without training on it. The misses are gathered, so one run names all the pieces that
// put him off the floor.
TEST_F(VisitorsTest, WhoStepsOffAMachineAtTheWallStandsOnTheFloor) {
    play.TakeSave("tests/saves/level-40.save");
    play.Enter();
    LetGuestsStandStill(play);
    ICharacterActor& actor = *GuestsOf(play, PersonState::Idle).at(0)->GetActor();
    auto& pieces = play.Gym().Get<IEquipmentInteractionProvider>();
    std::vector<std::string> inTheWall;
    for (const auto& [id, piece] : play.Gym().Get<IEquipmentManager>().Equipments()) {
        if (piece->RoomName() != RoomType::Club || !piece->IsUsable()) continue;
        // Eight tries for each piece, with two frames for each to take effect. Each miss adds a
        // line, so one piece can be named up to eight times.
        for (int time = 0; time < 8; ++time) {
            actor.QueueEquipmentExerciseEnd(id, pieces, ExerciseFlags::EndsInOffline);
            play.Frames(2);
            constexpr float tolerance = 0.05f;
            // The walkable mesh is asked for a point within 0.05 of him. If it has none, he stands
            // where nobody can walk, as in a wall.
            if (!Navigation::Current().GetMesh().Nearest(actor.Position(), tolerance))
                inTheWall.push_back(Format("{0} at {1}", piece->GetEstateType().locNameId, id));
        }
    }
    EXPECT_THAT(inTheWall, IsEmpty());
}

// Two of the three guests want the same kind of machine, so the lists are compared by id and not
// by wish.
TEST_F(VisitorsTest, TheListOfGuestsKeepsItsOrderOverARestart) {
    play.EnterAt(10);
    for (const int kind : {treadmill, bench, treadmill}) Welcome(kind);
    // Asks for the manager anew at each call, so after the restart it reads the list of the newly
    // loaded gym and not that of the old one.
    const auto listed = [this] {
        std::vector<int> ids;
        for (const Handle<VisitorQuestLogic>& quest : Quests().Quests()) ids.push_back(quest->VisitorId());
        return ids;
    };
    const std::vector<int> before = listed();
    play.Restart();
    EXPECT_EQ(listed(), before);
}

/*  Here two places beside his friend are as good as each other, and which is nearer changes as he walks.  */
TEST_F(VisitorsTest, WhoWalksToAFriendDoesNotWaverBetweenTwoPlaces) {
    play.TakeSave("tests/saves/level-40.save");
    play.Enter();
    LetGuestsStandStill(play);
    const std::vector<Handle<PersonVisitor>> guests = GuestsOf(play, PersonState::Idle);
    PersonVisitor &walker = *guests.at(0), &friendOfHis = *guests.at(1), &bystander = *guests.at(2);
    // All are sent to one far spot first, so that no other guest stands in the way of the three
    // who are placed next.
    for (const auto& guest : guests) guest->GetActor()->TeleportTo({2, 0, 2});
    // The walker starts about 2.5 from his friend. The bystander stands about 0.95 from the friend
    // and close to the straight line between the two, so the walker has to pick a place to one
    // side of him.
    walker.GetActor()->TeleportTo({9.155f, 0, 11.239f});
    friendOfHis.GetActor()->TeleportTo({7.416f, 0, 13.036f});
    bystander.GetActor()->TeleportTo({8.264f, 0, 12.6f});
    // Stays empty until the move reports its end. A walker who keeps changing his mind never
    // reports, and the wait of 8 seconds fails; one who gives up reports something other than
    // Complete.
    std::optional<MovementResult> result;
    walker.GetActor()->Move(std::make_shared<PersonDestination>(friendOfHis.Id(), 1.0f),
                            Person::MovementBalance().idleInteractionMove,
                            {&walker, [&](int, MovementResult ended) { result = ended; }});
    play.WaitUntil("him to get there", [&] { return result.has_value(); }, 8);
    EXPECT_EQ(result, MovementResult::Complete);
}

// Cells are half a unit wide, so a position times two is whole at a corner: 5 becomes 10. Both
// guests are saved exactly there, and after loading each must be more than 0.01 of a cell away
// from any corner.
TEST_F(VisitorsTest, AfterARestartNobodyStandsAtTheCornerOfACell) {
    play.EnterAt(10);
    for (const int kind : {treadmill, bench}) Welcome(kind).GetActor()->TeleportTo({5, 0, 5});
    play.Restart();
    const std::vector<Handle<PersonVisitor>> guests = GuestsOf(play, PersonState::Idle);
    // Without this the loop would pass even if no guest had come back.
    EXPECT_GE(guests.size(), 2);
    for (const Handle<PersonVisitor>& guest : guests) {
        const Vector3 cells = guest->GetActor()->Position() * 2.0f;
        EXPECT_GT(glm::distance(cells, glm::round(cells)), 0.01f);
    }
}

// Ten exercises bring 10 times the coins. A bonus of 0.1 makes that 11 times, and the doubling for
// the video 22 times, while experience stays at 10 times. Nobody has to train, for the reward is
// read from the quest itself.
TEST_F(VisitorsTest, ATrainersBonusAndAVideoRaiseTheCoinsOnly) {
    play.EnterAt(10);
    VisitorQuestLogic& quest = *Invite(treadmill, 10).VisitorQuest();
    const auto [coins, exp, fitpoints] = ProfitsOn(treadmill);
    quest.getCoinsBonusDelegate = {&quest, [] { return 0.1f; }};
    // The test relies on Serialize handing out the record that the quest works with, so that a
    // multiplier written there shows in the next Reward.
    quest.Serialize()->activeCoinsMultiplier = 2;
    EXPECT_EQ(quest.Reward().GetCoins()->CalculateTotalReward(), Coins(22 * coins));
    EXPECT_EQ(quest.Reward().Experience()->baseReward, 10 * exp);
}

// One guest is carried through his whole stay with a restart in each state, the last one just
// after he has been claimed. In the end the purse must have grown by exactly one exercise, neither
// lost nor paid twice.
TEST_F(VisitorsTest, AfterARestartInAnyStateHeGoesOnAndPaysOnce) {
    using enum PersonState;
    play.EnterAt(10);
    const int coinsBefore = CoinsOf(play);
    // Invited and not welcomed, because the first restart has to catch him while he is still
    // entering.
    const int id = Invite(treadmill).Id();
    // Waits for the state, restarts and finds him again by id, since every restart makes a new
    // object. The reference that it returns holds until the next restart, so it is used at once or
    // dropped.
    const auto restartIn = [&](PersonState state, PersonState afterwards) -> PersonVisitor& {
        WaitForState(play, GuestById(play, id), state, 200);
        const std::string name = GuestById(play, id).Name();
        play.Restart();
        EXPECT_EQ(GuestById(play, id).Name(), name);
        EXPECT_EQ(GuestById(play, id).State(), afterwards);
        return GuestById(play, id);
    };
    restartIn(Entering, Entering);
    SendToTrain(play, restartIn(Idle, Idle));
    // Whoever was still on his way to the machine is found training after the restart, so this
    // state alone does not come back as it was.
    restartIn(WorkoutPending, Workout);
    restartIn(Workout, Workout);
    EXPECT_TRUE(restartIn(ExerciseComplete, ExerciseComplete).ClaimQuestRequest(/*forceClaim=*/false));

    const std::string name = GuestById(play, id).Name();
    play.Restart(); // while he leaves, and his coins still fly
    play.Wait(3);
    for (const Handle<PersonVisitor>& guest : GuestsOf(play)) EXPECT_NE(guest->Name(), name);
    EXPECT_EQ(CoinsOf(play) - coinsBefore, ProfitsOn(treadmill).coins);
    EXPECT_THAT(play.warnings, IsEmpty());
}

// One exercise takes 5 minutes and the other 60. After 10 minutes away only the short one is done,
// after a year both are, and with the clock set back a day neither is.
TEST_F(VisitorsTest, ExercisesGoOnWhileTheGameIsClosed) {
    const struct {
        TimeSpan away;
        PersonState shortOne, longOne;
    } cases[] = {
        {TimeSpan::FromMinutes(10), PersonState::ExerciseComplete, PersonState::Workout},
        {TimeSpan::FromDays(365), PersonState::ExerciseComplete, PersonState::ExerciseComplete},
        {TimeSpan::FromDays(-1), PersonState::Workout, PersonState::Workout},
    };
    play.EnterAt(10);
    PersonVisitor &first = Welcome(treadmill), &second = Welcome(bench);
    for (const auto& [guest, minutes] : {std::pair(&first, 5), std::pair(&second, 60)}) {
        SendToTrain(play, *guest);
        WaitForState(play, *guest, PersonState::Workout);
        // Set only once he is training, so that it changes the exercise which is already running.
        guest->ChangeExerciseDuration(TimeSpan::FromMinutes(minutes));
    }
    // Both guests are gone after Quit, so only their ids are carried into the cases below.
    const int shortId = first.Id(), longId = second.Id();
    play.Quit();
    const Json save = play.DeviceSave();
    const DateTime savedAt = play.Now();

    for (const auto& each : cases) {
        SCOPED_TRACE(each.away.Text());
        play.PutSave(save);
        // Each case starts from the same save but not from the same hour, because the clock has
        // moved on in the case before. The difference lands it at savedAt plus the time away: for
        // the last case, after the one of a year, that is about 366 days back.
        play.Restart(savedAt + each.away - play.Now());
        for (const auto& [id, state] : {std::pair(shortId, each.shortOne), std::pair(longId, each.longOne)}) {
            const PersonVisitor& guest = GuestById(play, id);
            EXPECT_EQ(guest.State(), state);
            EXPECT_EQ(guest.VisitorQuest()->Completed(), state == PersonState::ExerciseComplete);
            // With the clock a day back, the time until the saved end would be a day longer than
            // the exercise itself. What is left must never exceed the whole.
            EXPECT_LE(guest.TimeLeft(), guest.TotalTime());
        }
        play.Quit();
    }
}

// The save is harmed in three ways: one guest's record is missing while his quest is still there,
// another trains on a piece with a made-up id, and a record has a type that the game does not
// know.
TEST_F(VisitorsTest, ADamagedSaveLosesNobodyAndBlocksNoPlace) {
    play.EnterAt(10);
    PersonVisitor& guest = Welcome(treadmill);
    const int id = guest.Id(), lostId = Invite(bench).Id();
    SendToTrain(play, guest);
    WaitForState(play, guest, PersonState::Workout);
    play.Quit();

    Json save = play.DeviceSave();
    // Setting a member to its own value returns a reference into the save, so the changes made
    // below through characters and persons end up in the save itself.
    Json& characters = save.Set("Characters", save["Characters"]);
    auto& persons = characters.Set("personsData", characters["personsData"]).Elements();
    std::erase_if(persons, [&](const Json& person) { return person["id"].Whole() == lostId; });
    for (Json& person : persons)
        if (person["id"].Whole() == id) person.Set("workoutEquipmentId", 9999);
    const Json stranger = Json::Parse(R"({"$type": "Quillfen.Liftora.Astronaut, Liftora", "id": 30, "rocket": 3})");
    persons.push_back(stranger);
    play.PutSave(save);
    play.Enter();

    // The one with the wrong machine is not dropped but stands idle, and a piece for his wish can
    // be found for him. The quest without a guest is gone.
    EXPECT_EQ(GuestById(play, id).State(), PersonState::Idle);
    EXPECT_NE(PieceFor(play, GuestById(play, id)), nullptr);
    EXPECT_EQ(Quests().GetVisitorQuest(lostId), nullptr);
    play.Quit();
    // A record of an unknown type is written back just as it was read, so loading and saving does
    // not destroy it.
    EXPECT_THAT(play.DeviceSave()["Characters"]["personsData"].Elements(), Contains(stranger));
}

// Every row spoils one record of a guest who was saved whole. Afterwards he either is in the gym
// and can be sent away, or is set aside, and then his quest must still be in the save. The game
// may report no error in either case.
TEST_F(VisitorsTest, WhateverASaveSaysOfAGuestHeCanBeSentHomeOrIsSetAsideWithHisQuest) {
    // A member left out stays "{}" and changes nothing. The large numbers lie at the ends of a
    // 32-bit int or near the end of a float, so that adding, subtracting or multiplying them
    // carelessly would overflow.
    const struct {
        const char *person = "{}", *quest = "{}", *objective = "{}";
    } damages[] = {
        {.person = R"({"position": {"x": 2147483647, "y": -2147483648}, "heading": 1e38})"},
        {.person = R"({"state": "Workout", "workoutEquipmentId": 1, "workoutExercise": null})"},
        {.person = R"({"state": "Workout", "workoutEquipmentId": 1, "workoutExercise": 99999})"},
        {.person = R"({"state": "Workout", "workoutEquipmentId": 1, "workoutExercise": 11,
                       "exerciseTotalTime": -1e38, "exerciseEndTime": "2030-01-01T00:00:00Z"})"},
        {.person = R"({"appearance": {"bodyParts": [{"meshIdx": 250, "clothesIdx": 250}]}})"},
        {.person = R"({"visitorQuestData": null})"},
        {.person = R"({"state": "Refused"})"},
        {.person = R"({"state": "InQueue"})"},
        {.person = R"({"roomType": "JuiceCafe"})"},
        {.quest = R"({"visitorId": 500})"},
        {.quest = R"({"iterationsDone": -3, "activeCoinsMultiplier": 1e38})"},
        {.objective = R"({"exercise": 99999})"},
        {.objective = R"({"iterationsDone": 2147483647, "iterationsGoal": -2147483648})"},
        {.objective = R"({"iterationsGoal": 2147483647, "accumulatedCoinsReward": 2147483647})"},
    };
    // Hands out a part of a record for changing, by setting it to its own value and keeping the
    // reference that Set returns.
    const auto member = [](Json& record, std::string_view name) -> Json& { return record.Set(name, record[name]); };
    // Replaces only the members that are named and leaves the others as they were, so each row
    // tests its own damage and nothing else.
    const auto overwrite = [](Json& record, const char* members) {
        const Json changes = Json::Parse(members);
        for (const auto& [name, value] : changes.Members()) record.Set(name, value);
    };
    play.EnterAt(10);
    const int id = Welcome(treadmill).Id();
    play.Quit();
    const Json whole = play.DeviceSave();

    for (const auto& damage : damages) {
        SCOPED_TRACE(Format("{0} {1} {2}", damage.person, damage.quest, damage.objective));
        // A fresh copy for each row, or the damages would pile up from one to the next.
        Json save = whole;
        for (Json& person : member(member(save, "Characters"), "personsData").Elements())
            if (person["id"].Whole() == id) overwrite(person, damage.person);
        for (Json& quest : member(member(save, "VisitorQuests"), "questsData").Elements())
            if (quest["visitorId"].Whole() == id) overwrite(quest, damage.quest);
        for (Json& objective : member(member(save, "VisitorQuests"), "questsObjectiveData").Elements())
            if (objective["visitorId"].Whole() == id) overwrite(member(objective, "data"), damage.objective);
        play.PutSave(save);
        play.Enter();
        play.Wait(1);
        // There may be nobody by this id, for a guest who has been set aside is not in the gym.
        // Then only the checks below apply.
        if (Person* const guest = play.Gym().Get<IPersonManager>().GetPerson(id)) {
            play.Gym().Get<IPersonManager>().SelectCharacterRequest(id); // his card is drawn
            play.Wait(0.5);
            // The request is repeated until it is granted, as it may be refused at first. One who
            // is already leaving need not be asked.
            if (guest->IsNotLeavingOrDead()) play.WaitUntil("him to go", [&] { return guest->KickRequest(); }, 40);
        }
        EXPECT_EQ(Quests().GetVisitorQuest(id), nullptr);
        // Taking the errors out ties them to this row; left in place, they would be reported again
        // with each later row and at the end of the test.
        EXPECT_THAT(std::exchange(play.errors, {}), IsEmpty());
        // Asked before Quit, while the gym that knows the answer is still loaded.
        const bool isSetAside = play.Gym().Get<IPersonManager>().IsSetAside(id);
        play.Quit();
        const Json saved = play.DeviceSave();
        const auto isHis = [&](const Json& quest) { return quest["visitorId"].Whole() == id; };
        EXPECT_EQ(std::ranges::any_of(saved["VisitorQuests"]["questsData"].Elements(), isHis), isSetAside);
    }
}

// Four times the full club is emptied and fills again. The counts of objects and coroutines may
// still grow from the first round to the second, but the third and the fourth must match the
// second exactly.
TEST_F(VisitorsTest, GuestsWhoComeAndGoLeaveNothingBehind) {
    play.EnterAt(20);
    std::vector<std::pair<size_t, size_t>> living;
    for (int round = 0; round < 4; ++round) {
        WaitForFullHouse(play);
        // The guests have to stand still before counting, so that the rounds are compared in the
        // same condition.
        LetGuestsStandStill(play);
        living.emplace_back(World::CountObjects(), Waits::CountCoroutines());
        std::vector<Handle<Object>> gone;
        for (const Handle<PersonVisitor>& guest : GuestsOf(play, PersonState::Idle)) {
            // The guest, his quest and the body that is drawn are followed separately, because one
            // of them could outlive the others.
            gone.insert(gone.end(), {guest.Get(), guest->VisitorQuest(), &guest->GetActor()->GameObject()});
            guest->SkipAll();
            ASSERT_TRUE(guest->ClaimQuestRequest(/*forceClaim=*/true));
        }
        // With nobody in the list the wait below would succeed at once and prove nothing.
        ASSERT_THAT(gone, Not(IsEmpty()));
        play.WaitUntil("all of them to be gone", [&] { return std::ranges::none_of(gone, &Handle<Object>::Get); }, 60);
    }
    EXPECT_THAT(living, ElementsAre(_, _, living[1], living[1])); // the first rewards fill pools
}

// 120 guests are started a tenth of a second apart, so they come within about 12 seconds. None is
// waited for before the next is called, which is what makes the crowd at the door.
TEST_F(VisitorsTest, ARushAtTheDoorGetsIn) {
    play.EnterAt(20);
    for (int guest = 0; guest < 120; ++guest) {
        play.Gym().Get<IClubVisitors>().CreateClubVisitor(EntranceMode::ImmediateEntranceFast).Detach();
        play.Wait(0.1);
    }
    // Makes sure that the crowd is really there, for with few guests an empty list of those
    // entering would say little.
    ASSERT_GT(GuestsOf(play).size(), 100u);
    const auto isIn = [&] { return GuestsOf(play, PersonState::Entering).empty(); };
    play.WaitUntil("the last of them to be in", isIn, 60);
}

TEST_F(VisitorsTest, APasserByWalksPastAndIsNeverSaved) {
    play.EnterAt(10);
    // The record is shared with the test and outlives the walker, so his last position can still
    // be read from it once he is gone.
    const auto data = std::make_shared<PersonData>(-1, 1, RoomType::Club, play.Now());
    const auto make = [&] { return Make<PersonPasserby>(data); };
    IPersonManager& persons = play.Gym().Get<IPersonManager>();
    const Handle<Person> walker = persons.Create(data, make, {}, EntranceMode::NoMove).Result();
    play.Wait(3);
    EXPECT_FALSE(persons.SelectCharacterRequest(data->id));
    const Json save = play.DeviceSave();
    for (const Json& person : save["Characters"]["personsData"].Elements()) EXPECT_NE(person["id"].Whole(), data->id);
    // Copied while he still exists. At the end it is compared with the last position in the
    // record, which must lie more than 40 away.
    const RoomCoordinates start = walker->Position();
    play.WaitUntil("him to be gone", [&] { return !walker; }, 120);
    EXPECT_GT(RoomCoordinates::Distance(start, data->position), 40);
    EXPECT_THAT(play.warnings, IsEmpty());
}

// A guest who wants a treadmill is sent to the bench again and again, and at most three uses must
// break it.
TEST_F(VisitorsTest, ADevelopersSwitchesLetAGuestBreakAnyMachine) {
    // The switches are global and would leak into other tests. The destructor turns them off again
    // even when a failed ASSERT leaves the test early.
    struct Switches {
        Switches() { DebugHacks::visitorCanUseAnyEquipment = DebugHacks::fastEquipmentBreakage = true; }
        ~Switches() { DebugHacks::visitorCanUseAnyEquipment = DebugHacks::fastEquipmentBreakage = false; }
    } const on;
    play.EnterAt(10);
    PersonVisitor& guest = Welcome(treadmill);
    Equipment& unwanted = PieceOf(play, bench);
    for (int use = 0; use < 3 && unwanted.IsUsable(); ++use) {
        ASSERT_TRUE(guest.TryToUseEquipment(unwanted, ExerciseFor(guest, unwanted), ExerciseInitiator::Player));
        WaitForState(play, guest, PersonState::Workout);
        // Ends the exercise at once, so that the piece is used up without playing through the
        // whole time.
        guest.DoSkipExercise();
    }
    EXPECT_TRUE(unwanted.IsBroken());
}

TEST_F(VisitorsTest, TheQueueMovesUpWhenAPlaceIsFreeAndNotWhileItRegenerates) {
    play.Enter();
    PersonVisitor& first = WaitForGuest(play);
    const int waitingId = WaitForGuest(play, PersonState::InQueue).Id();
    EXPECT_TRUE(first.KickRequest());
    play.Restart(TimeSpan::FromMinutes(29.5));
    play.Wait(10);
    EXPECT_EQ(GuestById(play, waitingId).State(), PersonState::InQueue);
    WaitForState(play, GuestById(play, waitingId), PersonState::Idle);
    EXPECT_EQ(Quests().QuestsCount(), 1);
    EXPECT_THAT(play.warnings, IsEmpty());
}

// Guests are invited until there is one more than the club has places. When one quest is removed,
// the club is just full, so the rows must be as many as the places, with no free one among them.
TEST_F(VisitorsTest, WhoeverCameBeyondTheClubsCapacityLeavesNoFreePlace) {
    play.EnterAt(5);
    const int places = play.Gym().Get<RoomCapacity>().GetStyleCapacity(RoomType::Club);
    while (Quests().QuestsCount() <= places) Invite(bench);
    Quests().RemoveQuest(*Quests().Rows().front());
    EXPECT_THAT(Quests().Rows(), SizeIs(places));
}

// He is replaced while he is still coming in. The new person has to take over the same actor and
// finish the walk, while the old object goes and the quest stays under the same id.
TEST_F(VisitorsTest, SomebodyWhoBecomesAnotherKindKeepsHisIdHisActorAndHisWalk) {
    struct Client : PersonVisitor {
        Client(Shared<PersonVisitorData> data, PersonVisitor& from)
            : PersonVisitor(std::move(data), from) {}
    };
    play.EnterAt(10);
    const Handle<PersonVisitor> guest = &Invite(treadmill);
    const int id = guest->Id();
    const ICharacterActor* const actor = guest->GetActor();
    const auto data = std::make_shared<PersonTrainerClientData>();
    // The lambda reads the old guest, so it has to be called while he still exists; the manager
    // may destroy him only after the new one has been made.
    Person& client = play.Gym().Get<IPersonManager>().ConvertAndReplacePerson(
        *guest, data, [&] { return Make<Client>(data, *guest); }, RoomType::Club, EntranceMode::NoMove);

    WaitForState(play, client, PersonState::Idle);
    EXPECT_FALSE(guest);
    EXPECT_EQ(client.GetActor(), actor);
    EXPECT_EQ(GuestById(play, id).VisitorQuest(), Quests().GetVisitorQuest(id).get());
}

// The number of those training is taken twice, 20 seconds apart, and must be the same and not
// zero. Nobody there can be selected.
TEST_F(VisitorsTest, InAFriendsGymTheGuestsTrainWithoutEndAndCannotBeTouched) {
    play.Enter();
    play.GoToZida();
    play.WaitForNextGym();
    const size_t training = GuestsOf(play, PersonState::Workout).size();
    play.Wait(20);
    play.Picture("friend");
    EXPECT_THAT(GuestsOf(play), SizeIs(12 + 2)) << "visitors and the trainer's clients";
    EXPECT_THAT(GuestsOf(play, PersonState::Workout), AllOf(SizeIs(training), Not(IsEmpty())));
    EXPECT_FALSE(play.Gym().Get<IPersonManager>().SelectCharacterRequest(GuestsOf(play).front()->Id()));
    EXPECT_THAT(play.warnings, IsEmpty());
}

// Draws 170 quests at each level from 1 to 60 and checks the number of objectives, their goals and
// whether the player could have the equipment for them by then.
TEST_F(VisitorsTest, DrawnQuestsKeepToTheBalanceAndCanBeFinishedAtTheirLevel) {
    play.Enter();
    const DataTables& tables = DataTables::Instance();
    const VisitorQuestBalance& balance = tables.visitorQuestBalance;
    // Looks for one kind of training equipment that serves the objective at this level. For
    // points, its first exercise has to give some of the right sort; otherwise the exercise
    // itself, its tier and the upgrade asked for must be within reach. An upgrade that the tables
    // do not list counts as out of reach.
    const auto isOffered = [&](const VisitorQuestObjectiveData& objective, int level) {
        const auto serves = [&](const auto& entry) {
            const EstateType& kind = *entry.second;
            if (kind.itemType != EstateType::Subtype::Training || kind.levelRequirement > level) return false;
            if (objective.type == VisitorQuestType::Stats)
                return kind.exercises[0]->stats.Get(objective.exerciseType) > 0;
            const auto* const upgrade = tables.equipmentUpgrades.Find({kind.id, objective.equipmentUpgradeLevel});
            return objective.exercise->equipment == &kind && objective.exercise->levelRequirement.level <= level &&
                   objective.exercise->tier <= ExerciseEquipSelector::MaxExerciseTierFor(level) &&
                   (objective.equipmentUpgradeLevel == 0 || (upgrade && upgrade->unlockLevel <= level));
        };
        return std::ranges::any_of(tables.estateTypes, serves);
    };

    for (int level = 1; level <= 60; ++level) {
        // The level here is only a number in the loop and the player does not reach it, so the
        // selector has to be told of it before quests are drawn.
        play.Gym().Get<ExerciseEquipSelector>().UpdateAvailability(level);
        const size_t mostObjectives = level <= balance.max1ObjectiveToLevel    ? 1
                                      : level <= balance.max2ObjectivesToLevel ? 2
                                                                               : 3;
        for (int drawn = 0; drawn < 170; ++drawn) {
            const auto objectives =
                play.Gym().Get<VisitorQuestGenerator>().GenerateRandomQuest(Quests().Quests(), level);
            ASSERT_THAT(objectives, SizeIs(AllOf(Ge(1u), Le(mostObjectives)))) << "level " << level;
            for (const VisitorQuestObjectiveData& objective : objectives) {
                const bool isExercise = objective.type == VisitorQuestType::Exercise;
                ASSERT_TRUE(isExercise || level >= balance.statsObjectiveFromLevel) << "level " << level;
                // Up to level 7 a single repetition is asked. Later an exercise may ask for up to
                // 6 and an objective for points for up to 66.
                ASSERT_THAT(objective.iterationsGoal, AllOf(Ge(1), Le(level <= 7   ? 1
                                                                      : isExercise ? 6
                                                                                   : 66)))
                    << "level " << level;
                ASSERT_TRUE(isOffered(objective, level))
                    << "level " << level << ", " << (isExercise ? objective.exercise->locNameId : "stats");
            }
            if (drawn % 20 != 0) continue; // the club changes slowly
            Quests().GeneratePredefinedQuest(std::make_shared<VisitorQuestData>(1000), objectives);
            // Keeps the club at 12 quests, so that later draws see a full but changing one. The
            // index runs from 0 to 8, as drawn goes up to 160 in steps of 20, and so stays below
            // the 13 that are there.
            if (Quests().QuestsCount() > 12) Quests().RemoveQuest(*Quests().Quests()[static_cast<size_t>(drawn / 20)]);
        }
    }
}

}

}
