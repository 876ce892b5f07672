#include "game/features/dailybonus/BackPackHint.h"

#include "engine/motion/Tween.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/features/dailyquests/IDailyQuestManager.h"
#include "game/features/quests/QuestData.h"

namespace Quillfen::Liftora {

namespace {
int HighestBackPackGrade() {
    for (const DailyQuestConfig& config : DataTables::Instance().dailyQuestSettings.questConfigs)
        if (config.type == DailyQuestType::BackPack) return config.MaxGrade();
    return -1;
}

Shared<const DailyQuestData> FindBackPack(const IDailyQuestManager* manager, int highestGrade) {
    if (!manager) return nullptr;
    for (const Shared<const DailyQuestData>& quest : manager->QuestsData())
        if (quest->dailyQuestType == DailyQuestType::BackPack && quest->grade <= highestGrade) return quest;
    return nullptr;
}
}

void BackPackRewardHintView::OnStart() {
    constexpr std::array titleOfGrade{"idDailyQuestRewardSmallTitle", "idDailyQuestRewardNormalTitle",
                                      "idDailyQuestRewardBigTitle"};
    const Shared<const DailyQuestData> backPack = FindBackPack(dailyQuestManager.Get(), HighestBackPackGrade());
    if (!backPack) return;
    int others = 0;
    for (const auto& [kind, amount] : backPack->rewardResource) {
        if (kind == CommodityType::Wrench)
            amountRepair.Set(std::to_string(amount));
        else
            others += amount;
    }
    amountResource.Set(std::to_string(others));
    if (const auto grade = static_cast<size_t>(backPack->grade); grade < titleOfGrade.size())
        titleRewardName.Set(Loc::Get(titleOfGrade[grade]));
}

void HintActivator::OnPointerDown() {
    constexpr float growSeconds = 0.45f;
    if (!hint_() || !FindBackPack(dailyQuestManager.Get(), HighestBackPackGrade() - 1)) return;
    SceneObject& hint = *hint_();
    Tweens::StopAllOf(&hint);
    hint.SetActive(true);
    hint.transform.SetLocalScale(0);
    ScaleTo(hint, 1, growSeconds).With(Ease::OutBack);
}

void HintActivator::OnPointerUp() {
    constexpr float staySeconds = 1, shrinkSeconds = 0.5f;
    if (!hint_()) return;
    SceneObject& hint = *hint_();
    ScaleTo(hint, 0, shrinkSeconds).After(staySeconds).With(Ease::InBack).Then(&hint, [&hint] {
        hint.SetActive(false);
    });
}

}
