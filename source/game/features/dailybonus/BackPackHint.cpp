/*
 * Fills and animates a hint that shows the reward of a daily backpack quest. The view writes the
 * texts at the start and whenever a daily quest is replaced, while the activator grows the hint on
 * press and shrinks it after release. Both look up the quest with the same function but pass
 * different grade limits.
 */
#include "game/features/dailybonus/BackPackHint.h"

#include "engine/motion/Tween.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/features/dailyquests/DailyQuestSignals.h"
#include "game/features/dailyquests/DailyQuestType.h"
#include "game/features/dailyquests/IDailyQuestManager.h"
#include "game/features/quests/QuestData.h"

namespace Quillfen::Liftora {

namespace {
int HighestBackPackGrade() { return DataTables::Instance().dailyQuestSettings.BackPacksPerDay(); }

// Returns the first match in the manager's order, not the one with the highest grade. With a limit
// of 2, a quest of grade 3 is passed over. Null if there is no manager or no match.
Shared<const DailyQuestData> FindBackPack(const IDailyQuestManager* manager, int highestGrade) {
    if (!manager) return nullptr;
    for (const Shared<const DailyQuestData>& quest : manager->QuestsData())
        if (quest->dailyQuestType == DailyQuestType::BackPack && quest->grade <= highestGrade) return quest;
    return nullptr;
}
}

void BackPackRewardHintView::OnStart() {
    if (dailyQuestReplaced) dailyQuestReplaced->AddListener(this, [this](const auto&, const auto&) { Refresh(); });
    Refresh();
}

void BackPackRewardHintView::Refresh() {
    constexpr std::array titleOfGrade{"idDailyQuestRewardSmallTitle", "idDailyQuestRewardNormalTitle",
                                      "idDailyQuestRewardBigTitle"};
    const Shared<const DailyQuestData> backPack = FindBackPack(dailyQuestManager.Get(), HighestBackPackGrade());
    if (!backPack) return;
    // Wrenches are counted apart and all other kinds are added up: 2 wrenches with 5 and 3 of two
    // other kinds give "2" and "8".
    int wrenches = 0, others = 0;
    for (const auto& [kind, amount] : backPack->rewardResource)
        (kind == CommodityType::Wrench ? wrenches : others) += amount;
    amountRepair.Set(wrenches > 0 ? std::to_string(wrenches) : "");
    amountResource.Set(std::to_string(others));
    // A negative grade becomes a huge number in the cast, so one comparison guards both ends of
    // the array. Grades 0 to 2 have a title; for others the last one stays.
    if (const auto grade = static_cast<size_t>(backPack->grade); grade < titleOfGrade.size())
        titleRewardName.Set(Loc::Get(titleOfGrade[grade]));
}

void HintActivator::OnPointerDown() {
    constexpr float growSeconds = 0.45f;
    // The limit is one lower than in the view: at 3 backpacks per day, a quest of grade 3 is still
    // described there but does not open the hint.
    if (!hint_() || !FindBackPack(dailyQuestManager.Get(), HighestBackPackGrade() - 1)) return;
    SceneObject& hint = *hint_();
    // Cancels the shrinking left from an earlier release, which would otherwise hide the hint
    // under a finger that is pressing again.
    Tweens::StopAllOf(&hint);
    hint.SetActive(true);
    hint.transform.SetLocalScale(0);
    ScaleTo(hint, 1, growSeconds).With(Ease::OutBack);
}

void HintActivator::OnPointerUp() {
    constexpr float staySeconds = 1, shrinkSeconds = 0.5f;
    if (!hint_()) return;
    SceneObject& hint = *hint_();
    // The hint is switched off only after the wait and the shrinking, 1.5 seconds after release.
    ScaleTo(hint, 0, shrinkSeconds).After(staySeconds).With(Ease::InBack).Then(&hint, [&hint] {
        hint.SetActive(false);
    });
}

}
