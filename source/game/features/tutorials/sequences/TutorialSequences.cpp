/*
 * Decides when each lesson of the game is wanted. A class gives its lesson an id and answers in
 * IsNeeded from the player's level, the rooms or a feature; its Init may refuse the lesson or
 * subscribe to events first. Some lessons react to such an event by calling StartNeededSequences,
 * which has the choice made again. The decor lesson goes another way: it looks at the game on a
 * timer and dispatches ForceTutorialStart itself. Small base classes in between share the lookups
 * of the club, the juice bar and the sport hall.
 */
#include "game/features/tutorials/sequences/TutorialSequences.h"

#include "engine/objects/Operation.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/features/juicebar/ILogicJuiceBar.h"
#include "game/features/juicebar/ITutorialThatModifiesAvailableJuices.h"
#include "game/features/sport/ISportClubTutorial.h"
#include "game/features/trainers/ITrainers.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/features/tutorials/MachineTutorial.h"
#include "game/features/tutorials/RegisterIn.h"
#include "game/features/tutorials/TutorialSequence.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/features/tutorials/TutorialStateProvider.h"
#include "game/features/wheeloffortune/IWheelOfFortune.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/skip/SkipSettings.h"
#include "game/ui/windows/PlayerActivity.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {
const BalanceData::StartLevelsBalance& StartLevels() { return DataTables::Instance().balanceData.startLevels; }

// Base of the lessons that depend on a room. They reach the room manager only through the two
// methods below.
class RoomTutorialSequence : public TutorialSequence {
protected:
    Room& RoomOf(RoomType type) const { return roomManager->Get(type); }

    /*  The next tutorial is chosen as soon as that room has been built.  */
    void WatchUnlockOf(RoomType type) {
        // The event carries the type of the unlocked room, so the listener has to compare it:
        // while the juice bar's lesson is listening, an unlocked sport club changes nothing.
        roomManager->onRoomUnlockComplete.Add(this, [this, type](RoomType unlocked) {
            if (unlocked == type) logicTutorial->StartNeededSequences();
        });
    }

    Inject<ILogicTutorial> logicTutorial{this};

private:
    Inject<IRoomManager> roomManager{this};
};

class ClubTutorialSequence : public RoomTutorialSequence {
protected:
    // Lessons held in the club are refused where that room does not exist. A derived class that
    // has its own Init must still pass this answer on.
    bool Init() override { return RoomOf(RoomType::Club).Exists(); }
};

// ---------------------------------------------------------------------------------------------------- the first levels

class InitialTutorialSequence : public TutorialSequence {
    std::string Id() const override { return "TutorSequenceVisitorQuest"; }
    // Compared for equality, so the need ends as soon as the player reaches level 2.
    bool IsNeeded() const override { return Level() == 1; }
};

class SecondVisitorTutorialSequence : public TutorialSequence {
    std::string Id() const override { return "SecondVisitorTutorialSequence"; }
    bool IsNeeded() const override { return Level() == 2; }
};

class EquipTutorialSequence : public ClubTutorialSequence {
    std::string Id() const override { return "TutorBuyEquipQuest"; }
    // Open upwards, from level 3 on: a player who has gone past that level can still be given the
    // lesson.
    bool IsNeeded() const override { return Level() > 2; }
};

constexpr int legExtension = 3; /* the first machine that a player buys */

/*  Needed while the first leg extension that the player has bought is being delivered. Until it has been, or the lesson
    is over, the lesson's own price holds for it.  */
class SkipDeliveryTutorialSequence : public TutorialSequence, public IDynamicBankTutorial {
    std::string Id() const override { return "TutorSkipLegExtension"; }
    std::string_view OtherId() const override { return "SkipDeliveryDynamicBankTutorialSequence"; }
    // piece_ is the whole state of this lesson: it is set while the special price is in force and
    // null otherwise.
    bool IsNeeded() const override { return bool(piece_); }

    bool Init() override {
        EquipmentBirthEvent::Event.Add(this, &SkipDeliveryTutorialSequence::OnEquipmentBirth);
        EquipmentAssemblyCompleteEvent::Event.Add(this, [this](const Equipment& piece, bool /*skipped*/) {
            // Every completed assembly raises this event, so the address is compared. Another
            // machine that is ready earlier must not end the lesson.
            if (&piece == piece_.Get()) OnEnded();
        });
        return true;
    }

    void OnEquipmentBirth(Equipment& piece, bool isRestored) {
        // A restored piece is no new purchase, and a lesson that is running or over gets no second
        // special price.
        if (isRestored || piece.GetEstateType().id != legExtension ||
            logicTutorial->IsRunningOrFinished(Type().Short()))
            return;
        // Takes the special price off an earlier piece before piece_ can be replaced. If a second
        // leg extension is bought while the first is still on its way, the first loses its price
        // here, and the count of 2 below keeps the second from getting one.
        OnEnded();
        // A player who has another one as well has seen a delivery, and the steps would point at that one.
        if (equipmentManager->GetEquipmentsCount({.estateTypeID = legExtension}) > 1) return;
        // Only the cost per minute differs from the usual settings. The values are copied into a
        // new object because the usual one is shared and const, and other deliveries have to keep
        // their price.
        const Shared<const ISkipSettings> usual = equipmentManager->AssemblySkipSettings();
        const auto cheap = std::make_shared<CustomSkipSettings>();
        cheap->freeSkipThreshold = usual->FreeSkipThreshold();
        cheap->skipRatio = usual->SkipRatio();
        cheap->skipCostPerMinute = 0.5f;
        piece.SetSkipSettings(cheap);
        // From here on IsNeeded is true, which the delayed call of StartNeededSequences below
        // relies on.
        piece_ = &piece;
        // The purchase is saved at the end of this frame, and this lesson stops saving. One that runs chooses the next.
        if (!logicTutorial->IsAnyBlockingTutorialRunning())
            coroutiner->DelayedInvoke({this, [this] { logicTutorial->StartNeededSequences(); }}, 0);
    }

    void OnEnded() override {
        // The exchange empties piece_ first, so IsNeeded is already false when the settings are
        // taken off. Without a piece, or on a second call, nothing happens; that is why
        // OnEquipmentBirth can call this without asking.
        if (const Handle<Equipment> piece = std::exchange(piece_, nullptr)) piece->SetSkipSettings(nullptr);
    }

    Inject<ICoroutineProvider> coroutiner{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Handle<Equipment> piece_; /* none again when it is sold */
};

class FourthLevelExercisesTutorialSequence : public ClubTutorialSequence {
    std::string Id() const override { return "FourthLevelExercisesTutorial"; }
    bool IsNeeded() const override { return Level() == 4; }
};

/*  Shows what the leg extension can do. Whoever left it in its boxes has this lesson once he has opened them, whatever
    his level is by then.  */
class ThirdLevelExercisesTutorialSequence : public MachineTutorial<ClubTutorialSequence> {
    std::string Id() const override { return "ThirdLevelExercisesTutorial"; }
    int MachineKind() const override { return legExtension; }
    bool Init() override {
        // Waits for the confirmed event, not for the end of the assembly: the machine is of no use
        // to the lesson while it stands in its boxes.
        EquipmentAssemblyCompleteConfirmedEvent::Event.Add(this, [this](const Equipment& piece) {
            if (piece.GetEstateType().id == legExtension) hasOpenedBoxes_ = true;
        });
        // Passes on the answer of the base classes, so their conditions still count.
        return MachineTutorial::Init();
    }
    bool IsNeeded() const override {
        using enum EquipmentState;
        // Matches a leg extension in either state, still being assembled or waiting to be opened.
        const EquipmentFilter inBoxes{.estateTypeID = legExtension, .states = {Assembling, AssemblyComplete}};
        // At level 3 a free machine is enough, provided that no leg extension is in its boxes and
        // the fourth level's lesson is not running. At level 5 the same holds only after
        // hasOpenedBoxes_ has been set. A second leg extension still in its boxes holds the lesson
        // back even if the first one is free.
        return (Level() == 3 || hasOpenedBoxes_) && HasFreeMachine() && !equipmentManager->FindEquipment(inBoxes) &&
               !logicTutorial->IsTutorialRunning<FourthLevelExercisesTutorialSequence>();
    }

    // Takes the place of the level condition for late players. It is set by the event and not
    // cleared again.
    bool hasOpenedBoxes_ = false;
};

// ------------------------------------------------------------------------------------------------ friends, and growing

class FriendsTutorialSequence : public TutorialSequence {
    std::string Id() const override { return "TutorSequenceFriends"; }
    bool IsNeeded() const override { return Level() > 4; }
};

class ZidaGymTutorialSequence : public TutorialSequence {
    std::string Id() const override { return "ZidaGymTutorialSequence"; }
    // Needed on request: the flag in the shared state decides alone, whatever the level.
    bool IsNeeded() const override { return sharedState->zidaGymTutorialNeeded; }

    Inject<TutorialSharedState> sharedState{this};
};

/*  Waits until a block is for sale.  */
class ExpandTutorialSequence : public RoomTutorialSequence, public IExpandTutorial, public IDynamicBankTutorial {
    std::string Id() const override { return "TutorSquenceExpand"; }
    std::string_view OtherId() const override { return "TutorSequenceExpandDynamicBank"; }
    bool IsNeeded() const override {
        // The friends lesson has the same level condition, so without the last test both would be
        // needed at once from level 5 on. This way the friends lesson comes first.
        return Level() > 4 && RoomOf(RoomType::Club).GetExpandCost() &&
               logicTutorial->IsTutorialFinished<FriendsTutorialSequence>();
    }
};

// --------------------------------------------------------------------------------------- only for ForceTutorialStart

/*  Starts itself in a quiet moment, when no other lesson has told the player anything for a while.  */
class DecorTutorialSequence : public ClubTutorialSequence {
    std::string Id() const override { return "TutorBuyDecorQuest"; }
    // Never chosen by need; StartIfQuiet starts it through the signal.
    bool IsNeeded() const override { return false; }
    bool Init() override {
        LookAgainSoon();
        return ClubTutorialSequence::Init();
    }

    void LookAgainSoon() {
        // Plans a single look. StartIfQuiet plans the next one at its end, so the looks stop as
        // soon as it returns early.
        coroutiner->DelayedInvoke({this, &DecorTutorialSequence::StartIfQuiet}, secondsBetweenLooks);
    }
    void StartIfQuiet() {
        constexpr float quietEnough = 100; /* seconds */
        const bool isQuiet = Level() >= StartLevels().decor && !logicTutorial->IsAnyBlockingTutorialRunning() &&
                             !logicTutorial->IsAnyTutorialNeeded();
        // Quiet time is counted in looks, not measured: each quiet look adds 5, so the twentieth
        // in a row reaches 100. One look that finds a lesson running or needed sets it back to 0.
        quietSeconds_ = isQuiet ? quietSeconds_ + secondsBetweenLooks : 0;
        // The count is not reset here. If the player can't follow the lesson yet, the next try
        // comes 5 seconds later, as long as it stays quiet.
        if (quietSeconds_ >= quietEnough) {
            // Asks by the name of the class, while the signal below carries the Id. Once the
            // lesson runs or is finished, this return ends the looks.
            if (logicTutorial->IsRunningOrFinished("DecorTutorialSequence")) return;
            if (CanFollow()) forceTutorialStart->Dispatch(Id());
        }
        LookAgainSoon();
    }
    /*  Whoever has some decor knows how to buy it.  */
    bool CanFollow() const {
        // Entries are pairs of id and type. The price is tested before it is dereferenced, so a
        // type without one counts as not for sale.
        const auto canBuy = [this](const auto& entry) {
            const EstateType& type = *entry.second;
            return type.itemType == EstateType::Subtype::Decor && type.levelRequirement <= Level() && type.price &&
                   playerProfile->CanSpend(*type.price);
        };
        // The tables are searched last, only for a player who is free for a lesson and owns no
        // decor. One affordable type is enough.
        return LogicTutorial::TutorialsEnabled() && playerActivity->IsFreeForLesson() &&
               !equipmentManager->FindEquipment({.equipmentType = EstateType::Subtype::Decor}) &&
               std::ranges::any_of(DataTables::Instance().estateTypes, canBuy);
    }

    // The lowest level at which any decor is sold, but at least 8: with the first decor at level 5
    // the result is 8, with the first at 11 it is 11. If the tables hold no decor, the result is
    // the largest int, which no level reaches. StartIfQuiet does not use this but the configured
    // start level.
    int DecorStartLevel() {
        constexpr int earliest = 8;
        int firstDecor = std::numeric_limits<int>::max();
        for (const auto& [id, type] : DataTables::Instance().estateTypes)
            if (type->itemType == EstateType::Subtype::Decor) firstDecor = std::min(firstDecor, type->levelRequirement);
        return std::max(earliest, firstDecor);
    }

    /*  Its file may ask for it. Nothing shipped uses it yet.  */
    Operation decorStartLevel_{this, "DecorStartLevel", &DecorTutorialSequence::DecorStartLevel};

    // Used both as the delay and as the amount added per look; the two must be the same for
    // quietSeconds_ to count seconds.
    static constexpr float secondsBetweenLooks = 5;
    float quietSeconds_ = 0;
    Inject<ICoroutineProvider> coroutiner{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<PlayerActivity> playerActivity{this};
    Inject<Signals::ForceTutorialStart> forceTutorialStart{this};
};

class GrowthFundTutorialSequence : public TutorialSequence {
    std::string Id() const override { return "TutorSequenceGrowthFund"; }
    bool IsNeeded() const override { return false; }
};

// ------------------------------------------------------------------------------------------------------- the juice bar

class BarTutorialSequence : public RoomTutorialSequence {
protected:
    CanUseFeatureResult Bar() const { return juiceBar->GetCanUseMyFeature(); }

private:
    Inject<ILogicJuiceBar> juiceBar{this};
};

class UnlockJuiceBarTutorialSequence : public BarTutorialSequence {
    std::string Id() const override { return "TutorSequenceJuiceBarOpen"; }
    // Whoever can already use the bar has no need to learn how to open it.
    bool Init() override { return !Bar().CanUse(); }
    // True only between two states: the bar may be unlocked now but has not been yet.
    bool IsNeeded() const override { return Bar().type == CanUseFeatureResult::ResultType::AvailableForUnlock; }
};

class JuiceBarTutorialSequence : public BarTutorialSequence, public ITutorialThatModifiesAvailableJuices {
    std::string Id() const override { return "TutorSequenceJuiceBar"; }
    bool IsNeeded() const override { return Bar().CanUse(); }

    bool Init() override {
        // The lesson is for players who see the bar open. With a bar that is already usable Init
        // refuses, and otherwise the unlocking makes CanUse true and has the choice made again.
        if (Bar().CanUse()) return false;
        WatchUnlockOf(RoomType::JuiceBar);
        return true;
    }
};

// ------------------------------------------------------------------------------------------------------ the sport club

class SportTutorialSequence : public RoomTutorialSequence {
protected:
    // The lessons of the hall divide its levels among them: at 0 it can be unlocked, at 1 it has
    // just been opened, and the agency's lesson takes any level above 0.
    const Room& Hall() const { return RoomOf(RoomType::SportClub); }
    bool Init() override { return Hall().Exists(); }
};

class UnlockSportClubTutorialSequence : public SportTutorialSequence {
    std::string Id() const override { return "TutorSequenceSportClubUnlock"; }
    // The base class is asked first, so the level is read only from a hall that exists.
    bool Init() override { return SportTutorialSequence::Init() && Hall().ExpandLevel() < 1; }
    bool IsNeeded() const override { return Hall().ExpandLevel() == 0 && Level() >= Hall().GetNextExpandLevel(); }
};

class SportClubTutorialSequence : public SportTutorialSequence, public ISportClubTutorial {
    std::string Id() const override { return "TutorSequenceSportClubOpen"; }
    // No longer needed once the hall has grown to level 2.
    bool IsNeeded() const override { return Hall().ExpandLevel() == 1; }

    bool Init() override {
        if (!SportTutorialSequence::Init()) return false;
        WatchUnlockOf(RoomType::SportClub);
        return true;
    }
};

class SportAgencyTutorialSequence : public SportTutorialSequence, public ISportAgencyTutorial {
    std::string Id() const override { return "TutorSportAgencyQuest"; }
    bool IsNeeded() const override { return Level() >= SportAgencyStartLevel() && Hall().ExpandLevel() > 0; }
    static int SportAgencyStartLevel() { return StartLevels().agency; }
};

// ------------------------------------------------------------------------------------------------------ other features

class DailyQuestTutorialSequence : public TutorialSequence {
    std::string Id() const override { return "TutorDailyQuests"; }
    // Holds at exactly the configured level; a player who is already above it is not offered this
    // lesson.
    bool IsNeeded() const override { return Level() == StartLevels().visitorQuests; }
};

class TrainersTutorialSequence : public TutorialSequence, public ITrainersTutorial {
    std::string Id() const override { return "TutorSequenceTrainersUnlock"; }
    bool IsNeeded() const override { return trainers->GetCanUseMyFeature().CanUse(); }

    Inject<ITrainers> trainers{this};
};

class WheelOfFortuneTutorialSequence : public TutorialSequence, public IWheelOfFortuneTutorial {
    std::string Id() const override { return "TutorSequenceWheelOfFortuneUnlock"; }
    // The wheel is injected as optional and may be null. Init refuses then, as it does when the
    // scene has no base for the wheel, and IsNeeded relies on this when it uses the pointer
    // untested.
    bool Init() override { return wheel && World::Find("WheelOfFortuneBase"); }
    bool IsNeeded() const override { return wheel->IsAvailable(); }

    InjectOptional<IWheelOfFortune> wheel{this};
};
}

void RegisterTutorialSequences() {
    // The lists differ in the string that their classes are registered with, so a class moved from
    // one list to another changes its registration too.
    RegisterIn<InitialTutorialSequence, SecondVisitorTutorialSequence, EquipTutorialSequence,
               ThirdLevelExercisesTutorialSequence, FourthLevelExercisesTutorialSequence, FriendsTutorialSequence,
               ZidaGymTutorialSequence, ExpandTutorialSequence, DecorTutorialSequence, GrowthFundTutorialSequence,
               UnlockJuiceBarTutorialSequence, JuiceBarTutorialSequence, SportAgencyTutorialSequence,
               DailyQuestTutorialSequence, WheelOfFortuneTutorialSequence>("Quillfen.Liftora.Scenarios.Tutorial");
    RegisterIn<UnlockSportClubTutorialSequence, SportClubTutorialSequence, TrainersTutorialSequence>(
        "Quillfen.Liftora.Scenarios.Tutorial.Sequences");
    RegisterIn<SkipDeliveryTutorialSequence>("Quillfen.Liftora.Tutorial.Sequences");
}

}
