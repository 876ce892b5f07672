/*  The ten kinds of daily quests: what each counts, how it is called and pictured, and where its hint leads. A quest
    listens from the moment it enters its manager's list; its subscriptions end with it.  */
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/util/RandomChoice.h"
#include "game/features/dailybonus/IDailyBonus.h"
#include "game/features/dailyquests/DailyQuest.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/player/profile/ProfileEvents.h"
#include "game/services/ads/Advertisements.h"
#include "game/services/ads/LogicAdvertisements.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/widgets/Icons.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {

/*  One whose hint leads to a guest, a machine or the shop.  */
class GuidingDailyQuest : public DailyQuest {
public:
    using DailyQuest::DailyQuest;

protected:
    using WishTest = std::function<bool(const VisitorQuestObjectiveData&)>;

    /*  Selects a guest with such a wish, or any other than the selected one. Leads to him; if possible he is free.  */
    QuestHintResult ShowGuest(const WishTest& helps = {}) {
        // Holds plain pointers into the person manager's own collection, so they are good only for
        // this one call.
        std::vector<const Person*> candidates;
        for (const auto& [id, person] : personManager->Persons()) {
            const auto* const guest = dynamic_cast<const IPersonVisitorInfo*>(person.get());
            if (!guest || !person->IsSelectable()) continue;
            // With a test, one matching open wish is enough, and the selected guest may be offered
            // again. Without a test, the selected one is left out, so a repeated hint moves on to
            // somebody else.
            if (helps ? std::ranges::any_of(guest->OpenObjectives(), helps)
                      : id != personManager->SelectedCharacterId())
                candidates.push_back(person.get());
        }
        // Nothing has been hidden or selected yet, so a hint without a candidate leaves the screen
        // as it was.
        if (candidates.empty()) return QuestHintResult::Error();

        // min_element returns the first of equal elements, and false sorts before true. Shuffling
        // first therefore makes the choice random within the better group: of one training and two
        // free guests, either free one may come up, but not the training one.
        Shuffle(candidates);
        const Handle guest = *std::ranges::min_element(candidates, std::less(), &Person::IsTraining);
        const Vector3 place = Found(guest->GetActor())->Position(); // he may pay now, and become somebody else
        windowHideRequest->Dispatch();
        personManager->SelectCharacterRequest(guest->Id());
        IGameCamera::Instance()->CenterCameraOn(place);
        return QuestHintResult::Ok();
    }

    /*  Selects a piece of that kind, or offers one in the shop.  */
    QuestHintResult ShowMachine(const Handle<const EstateType>& type) {
        // A record whose exercise or machine is gone from the tables arrives here as null and must
        // stop before its id is read.
        if (!type) return QuestHintResult::Error();
        const Equipment* const piece = equipmentManager->FindEquipment({.estateTypeID = type->id});
        return piece ? ShowPiece(*piece) : ShowInShop(type);
    }

    // Also serves the video quest, which finds its piece by subtype and not by id. Unlike
    // ShowGuest it gives the camera no order of its own.
    QuestHintResult ShowPiece(const Equipment& piece) {
        windowHideRequest->Dispatch();
        equipmentManager->SelectEquipmentRequest(piece.Id());
        return QuestHintResult::Ok();
    }

    QuestHintResult ShowInShop(const Handle<const EstateType>& type) {
        windowWithOptionsRequest->Dispatch(WindowTypes::XShop(), ShopWindowOptions::AtMachine(type));
        return QuestHintResult::Ok();
    }

    // A save may name a kind that the tables no longer have.
    std::string MachineName() const { return data->equipment ? Loc::Get(data->equipment->locNameId) : ""; }
    std::string MachineIcon() const {
        return data->equipment ? ResourcesProvider::GetEquipmentIcon(data->equipment->locNameId)
                               : Icons::General::AnyEquipment;
    }

    // Open to the kinds below because the video quest searches for its screen itself; guests are
    // reached only through ShowGuest.
    Inject<IEquipmentManager> equipmentManager{this};

private:
    Inject<IPersonManager> personManager{this};
    Inject<Signals::WindowHideRequest> windowHideRequest{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

/*  Counts the exercises of the gym's people and of careerists.  */
class ExerciseBasedDailyQuest : public GuidingDailyQuest {
public:
    using GuidingDailyQuest::GuidingDailyQuest;

protected:
    // The progress that one exercise is worth. Zero or less means that it does not count, so the
    // kinds that merely compare an id can return the comparison itself, as 1 or 0.
    virtual int StepsFor(const Exercise& exercise) const = 0;
    // Filters only the exercises that characters end. Those from the optional signal come without
    // a person and go straight to StepsFor.
    virtual bool Counts(const Person&, ExerciseInitiator, ExerciseFlags) const { return true; }

private:
    void Subscribe() override {
        // The signal is an optional injection. Where it is absent, the quest still counts through
        // the character event below.
        if (usesExerciseSignal)
            usesExerciseSignal->AddListener(this,
                                            [this](Handle<const Exercise> exercise) { OnExerciseUseEvent(*exercise); });
        CharacterEndedExerciseEvent::Event.Add(this, [this](Person& person, Equipment*, const Exercise& exercise,
                                                            ExerciseInitiator initiator, ExerciseFlags flags) {
            if (Counts(person, initiator, flags)) OnExerciseUseEvent(exercise);
        });
    }
    void OnExerciseUseEvent(const Exercise& exercise) {
        // An exercise that does not match must not reach CompleteSteps, not even with a step count
        // of zero.
        if (const int steps = StepsFor(exercise); steps > 0) CompleteSteps(steps);
    }

    InjectOptional<Signals::UsesExerciseSignal> usesExerciseSignal{this};
};

// Advances by the amount of the stat and not by the number of exercises: one that gives 3 of it
// completes 3 steps, one that gives none is ignored.
class StatsDailyQuest : public ExerciseBasedDailyQuest {
    using ExerciseBasedDailyQuest::ExerciseBasedDailyQuest;

    // The meaning of relatedId depends on the kind of quest: a stat here, elsewhere the id of an
    // exercise, a tier or the id of a machine. A record read as the wrong kind would count the
    // wrong things.
    ExerciseType Stat() const { return static_cast<ExerciseType>(data->relatedId); }
    int StepsFor(const Exercise& exercise) const override { return exercise.stats.Get(Stat()); }
    bool Counts(const Person& person, ExerciseInitiator initiator, ExerciseFlags flags) const override {
        // Both conditions must hold. A trainer's exercise that ends during play still counts, and
        // so does one that ends offline but was begun by another initiator.
        const bool wasAway = initiator == ExerciseInitiator::Trainer && HasFlag(flags, ExerciseFlags::EndsInOffline);
        // Persons who are not visitors are left out here, though the other exercise kinds accept
        // them.
        return dynamic_cast<const IPersonVisitorInfo*>(&person) && !wasAway;
    }
    std::string Title() const override {
        return Loc::Get("dailyQuestTypeStatsQuestSubTitle", Loc::Get(Format("id{0}", NameOf(Stat()))));
    }
    std::string Icon() const override { return GUICollections::GetExerciseIcon(Stat()); }
    QuestHintResult PerformHint() override {
        return ShowGuest([this](const VisitorQuestObjectiveData& wish) {
            // A wish for one particular exercise takes its stat from that exercise, any other wish
            // from its own field. The type is tested first, so wish.exercise is read only where
            // the wish is for an exercise.
            return (wish.type == VisitorQuestType::Exercise ? wish.exercise->stats.Type() : wish.exerciseType) ==
                   Stat();
        });
    }
};

class ExerciseDailyQuest : public ExerciseBasedDailyQuest {
    using ExerciseBasedDailyQuest::ExerciseBasedDailyQuest;

    // One step for each matching exercise, whatever stats it gives. The id is compared, and not
    // the data->exercise pointer, so this needs no null check.
    int StepsFor(const Exercise& exercise) const override { return exercise.id == data->relatedId; }
    std::string Title() const override {
        return Loc::Get("dailyQuestTypeExerciseQuestSubTitle",
                        data->exercise ? Loc::Get(data->exercise->locNameId) : "");
    }
    std::string Icon() const override {
        return data->exercise ? ResourcesProvider::GetExerciseIcon(data->exercise->icon) : Icons::General::AnyExercise;
    }
    std::string SecondaryIcon() const override {
        // Without an exercise in the tables there is no tier to show, so the second icon is left
        // empty while the main one falls back to a general picture.
        return data->exercise ? ResourcesProvider::GetIcon("exercise tier", data->exercise->tier) : "";
    }
    // Leads to the machine on which the exercise is done, not to a guest. A missing exercise
    // becomes a null kind, which ShowMachine answers with an error.
    QuestHintResult PerformHint() override { return ShowMachine(data->exercise ? data->exercise->equipment : nullptr); }
};

class ExerciseTierDailyQuest : public ExerciseBasedDailyQuest {
    using ExerciseBasedDailyQuest::ExerciseBasedDailyQuest;

    int StepsFor(const Exercise& exercise) const override { return exercise.tier == data->relatedId; }
    std::string Title() const override {
        // Indexed by the tier itself. 0 and 1 share a word, so tier 2 gives "Second" and the key
        // "dailyQuestSecondTierName".
        constexpr std::string_view words[] = {"First", "First", "Second", "Third"};
        // The cast turns a negative tier into a huge number, so the single comparison with the
        // size catches both ends. Such a tier is logged and gets the "Default" keys instead of
        // reading past the array.
        const auto tier = static_cast<size_t>(data->relatedId);
        if (tier >= std::size(words)) Debug::LogError("Wrong tier type");
        const std::string_view word = tier < std::size(words) ? words[tier] : "Default";
        return Loc::Get("dailyQuestTypeExerciseTierQuestSubTitle", Loc::Get(Format("dailyQuest{0}TierName", word)),
                        Loc::Get(Format("dailyQuest{0}OrderOfOftier", word)));
    }
    std::string Icon() const override { return Icons::General::AnyEquipment; }
    std::string SecondaryIcon() const override { return ResourcesProvider::GetIcon("exercise tier", data->relatedId); }
    QuestHintResult PerformHint() override {
        return ShowGuest([this](const VisitorQuestObjectiveData& wish) {
            // Refuses only a wish for a particular exercise of another tier. For tier 2, a guest
            // who wants a tier 2 exercise fits, and so does one whose wish is not tied to a
            // particular exercise.
            return wish.type != VisitorQuestType::Exercise || wish.exercise->tier == data->relatedId;
        });
    }
};

class ExerciseTotalDailyQuest : public ExerciseBasedDailyQuest {
    using ExerciseBasedDailyQuest::ExerciseBasedDailyQuest;

    // No condition at all: each exercise that is reported, by the signal or by a character, is one
    // step.
    int StepsFor(const Exercise&) const override { return 1; }
    std::string Title() const override { return Loc::Get("dailyQuestTypeExerciseTotalQuestSubTitle"); }
    std::string Icon() const override { return Icons::General::AnyExercise; }
    QuestHintResult PerformHint() override { return ShowGuest(); }
};

class EquipmentDailyQuest : public ExerciseBasedDailyQuest {
    using ExerciseBasedDailyQuest::ExerciseBasedDailyQuest;

    int StepsFor(const Exercise& exercise) const override {
        // An exercise may have no machine; the null test comes first and makes it count as zero.
        return exercise.equipment && exercise.equipment->id == data->relatedId;
    }
    std::string Title() const override { return Loc::Get("dailyQuestTypeEquipmentQuestSubTitle", MachineName()); }
    std::string Icon() const override { return MachineIcon(); }
    QuestHintResult PerformHint() override { return ShowMachine(data->equipment); }
};

class VisitorDailyQuest : public GuidingDailyQuest {
    using GuidingDailyQuest::GuidingDailyQuest;

    void Subscribe() override {
        // The completed quest is not looked at, so visitor quests of whatever content are worth
        // one step each.
        visitorQuestCompleted->AddListener(this, [this](const auto&) { CompleteStep(); });
    }
    std::string Title() const override { return Loc::Get("dailyQuestTypeVisitorQuestQuestSubTitle"); }
    std::string Icon() const override { return Icons::General::Visitor; }
    QuestHintResult PerformHint() override { return ShowGuest(); }

    Inject<Signals::QuestCompleted<VisitorQuestLogic, VisitorQuestData>> visitorQuestCompleted{this};
};

/*  Fills with every other quest that is claimed, until the day's last one has been opened.  */
class BackPackDailyQuest : public DailyQuest {
    using DailyQuest::DailyQuest;

    void Subscribe() override {
        dailyQuestClaimed->AddListener(this, [this](Handle<DailyQuest> claimed) {
            // Its own claim is skipped, or opening one backpack would start to fill the next. The
            // grade is compared at every claim: with a setting of 3, grades 0, 1 and 2 still fill
            // and grade 3 stands still until the manager resets it on a new day.
            if (!claimed->IsBackPack() && Grade() < DataTables::Instance().dailyQuestSettings.BackPacksPerDay())
                CompleteStep();
        });
    }
    std::string Title() const override { return Loc::Get("dailyQuestTypeDailyQuestQuestSubTitle"); }
    std::string Icon() const override { return {}; }
    // It fills through the other quests, so there is no single place to lead to.
    QuestHintResult PerformHint() override { return QuestHintResult::Error(); }

    Inject<Signals::QuestClaimed<DailyQuest, DailyQuestData>> dailyQuestClaimed{this};
};

class DailyBonusDailyQuest : public DailyQuest {
    using DailyQuest::DailyQuest;

    void Subscribe() override {
        DailyBonusClaimed::Event.Add(this, [this] { CompleteStep(); });
    }
    std::string Title() const override { return Loc::Get("dailyQuestTypeClaimDailyRewardQuestSubTitle"); }
    std::string Icon() const override { return Icons::General::DailyBonus; }
    QuestHintResult PerformHint() override {
        // Once the bonus is taken there is nothing to claim, so the window is not opened and the
        // hint reports an error.
        if (!dailyBonusLogic->IsAvailable()) return QuestHintResult::Error();
        windowRequest->Dispatch(WindowTypes::DailyBonus());
        return QuestHintResult::Ok();
    }

    Inject<IDailyBonus> dailyBonusLogic{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};
};

class VideoAdDailyQuest : public GuidingDailyQuest {
    using GuidingDailyQuest::GuidingDailyQuest;

    void Subscribe() override {
        // Without an advertisements object the quest subscribes to nothing and makes no progress
        // from videos. Otherwise a watched video counts without regard to its placement, although
        // the hint leads only to the screen.
        if (const Handle<Advertisements> ads = Advertisements::Instance())
            ads->onRewardedVideoWatched.Add(this, [this] { CompleteStep(); });
    }
    std::string Title() const override { return Loc::Get("dailyQuestTypeVideoAdQuestSubTitle"); }
    std::string Icon() const override { return Icons::General::AdIcon; }
    QuestHintResult PerformHint() override {
        const Equipment* const screen =
            equipmentManager->FindEquipment({.equipmentType = EstateType::Subtype::AdvertisingTV});
        // The hint needs a screen standing in the gym. Unlike the machine hints it does not offer
        // one in the shop.
        if (!screen) return QuestHintResult::Error();

        // Between two videos there is nothing to tap on the screen.
        const std::string& placement = DataTables::Instance().rewardedAdsConfig.placementSettings.tvBox.placementStr;
        if (advertisements->IsRewardedVideoAvailable(placement, /*noLimits=*/false)) return ShowPiece(*screen);
        const std::string wait = Advertisements::Instance()->NextRewardedMessage(placement);
        // The message tells how the next video stands; where it is empty, a general text keeps the
        // error from being blank.
        return QuestHintResult::Error(wait.empty() ? Loc::Get("idNoAds") : wait);
    }

    Inject<LogicAdvertisements> advertisements{this};
};

class BuyEquipDailyQuest : public GuidingDailyQuest {
    using GuidingDailyQuest::GuidingDailyQuest;

    void Subscribe() override {
        equipDecorBought->AddListener(this, [this](Handle<Equipment> bought) {
            // Compares the kind of machine, not the piece. Only purchases made while the quest
            // listens count, not machines already owned.
            if (bought->GetEstateType().id == data->relatedId) CompleteStep();
        });
    }
    std::string Title() const override { return Loc::Get("daiyleQuestbuyEquip", MachineName()); }
    std::string Icon() const override { return MachineIcon(); }
    // Goes to the shop even if the player has such a machine, because selecting an owned one would
    // bring no progress.
    QuestHintResult PerformHint() override { return ShowInShop(data->equipment); }

    Inject<Signals::EquipDecorBought> equipDecorBought{this};
};

// Gives every kind a maker with the same signature, so that pointers to them fit in one array.
template <class Kind> Shared<DailyQuest> MakeKind(Shared<DailyQuestData> data, DailyQuest::Modifiers modifiers) {
    return MakeShared<Kind>(std::move(data), std::move(modifiers));
}

}

Shared<DailyQuest> DailyQuest::Create(Shared<DailyQuestData> data, Modifiers modifiers) {
    // The position in this array is the numeric value of DailyQuestType: value 0 makes a
    // StatsDailyQuest, value 9 a BuyEquipDailyQuest. A type that is added or moved in the enum
    // must be added or moved here too, or records turn into quests of another kind.
    constexpr std::array byType{MakeKind<StatsDailyQuest>,        MakeKind<ExerciseDailyQuest>,
                                MakeKind<ExerciseTierDailyQuest>, MakeKind<ExerciseTotalDailyQuest>,
                                MakeKind<EquipmentDailyQuest>,    MakeKind<VisitorDailyQuest>,
                                MakeKind<BackPackDailyQuest>,     MakeKind<DailyBonusDailyQuest>,
                                MakeKind<VideoAdDailyQuest>,      MakeKind<BuyEquipDailyQuest>};
    // The type has to be read before data is moved away in the next line. at() throws for a value
    // outside the array, and the cast makes a negative one fail the same way.
    const auto make = byType.at(static_cast<size_t>(data->dailyQuestType));
    return make(std::move(data), std::move(modifiers));
}

}
