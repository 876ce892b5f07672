/*
 * Turns a quest's rewards into what the two kinds of reward view display. Both take their
 * currencies from PaidCurrencies, so coins drop out alike for a visitor who becomes a sportsman.
 * CellsOf builds a fresh list of cells with finished texts, while VisitorQuestRewardView passes
 * the rewards on to cells that exist already and that hide or fill themselves.
 */
#include "game/features/quests/view/QuestRewardView.h"

#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"

namespace Quillfen::Liftora {

namespace {
// Keeps the order of RewardItems. If the rewards hold coins and one other currency, a future
// sportsman leaves just the other; with coins alone the result is empty, which callers must allow
// for.
std::vector<CurrencyQuestRewardItem> PaidCurrencies(const QuestRewards& rewards, bool shouldBecomeSportsman) {
    std::vector<CurrencyQuestRewardItem> paid;
    for (const QuestRewardItem& item : rewards.RewardItems())
        if (const auto* const money = std::get_if<CurrencyQuestRewardItem>(&item))
            if (!shouldBecomeSportsman || money->baseReward.type != CurrencyType::Coins) paid.push_back(*money);
    return paid;
}

// Cell is the concrete class, but the result is a pointer to the shared base, so that cells of
// different classes fit into one list.
template <class Cell> Shared<QuestRewardViewModel> RewardCell(std::string icon = {}, std::string amount = {}) {
    const Shared<Cell> cell = MakeShared<Cell>();
    cell->icon.Set(std::move(icon));
    cell->amount.Set(std::move(amount));
    return cell;
}
}

void QuestRewardView::SetRewards(const QuestRewards& questRewards, bool shouldBecomeSportsman) {
    rewards.Set(CellsOf(questRewards, formats(), shouldBecomeSportsman));
}

std::vector<Shared<QuestRewardViewModel>> QuestRewardView::CellsOf(const QuestRewards& questRewards,
                                                                   const QuestRewardFormats& formats,
                                                                   bool shouldBecomeSportsman) {
    std::vector<Shared<QuestRewardViewModel>> cells;
    if (shouldBecomeSportsman) cells.push_back(RewardCell<BecomeSportsmanRewardViewModel>());

    std::vector<CurrencyQuestRewardItem> currencies = PaidCurrencies(questRewards, shouldBecomeSportsman);
    // Greater types come first, so the row follows the order of CurrencyType and not the order in
    // which the quest listed its rewards.
    std::ranges::sort(currencies, std::greater(), [](const auto& money) { return money.baseReward.type; });
    for (const CurrencyQuestRewardItem& money : currencies)
        cells.push_back(RewardCell<CurrencyRewardViewModel>(money.baseReward.GetIcon(), money.ToString(formats)));
    if (const auto experience = questRewards.Experience())
        cells.push_back(RewardCell<ExpRewardViewModel>({}, experience->ToString(formats)));
    // Resources carry no bonus, so their text needs no formats.
    for (const QuestRewardItem& item : questRewards.RewardItems())
        if (const auto* const resource = std::get_if<ResourceQuestRewardItem>(&item))
            cells.push_back(RewardCell<ResourceRewardViewModel>(resource->commodity.GetIcon(), resource->ToString()));
    return cells;
}

void VisitorCurrencyRewardViewModel::Show(const QuestRewards& rewards, bool shouldBecomeSportsman) {
    const std::vector<CurrencyQuestRewardItem> currencies = PaidCurrencies(rewards, shouldBecomeSportsman);
    GetObject().SetActive(!currencies.empty());
    // back() must not be called on an empty vector, so a cell without a currency is hidden and
    // left here.
    if (currencies.empty()) return;
    // The cell has room for one currency and takes the last. With coins first and another currency
    // after them, the other is shown. IconOf chooses in the same way, so the two agree.
    icon()->SetIcon(currencies.back().baseReward.GetIcon());
    amount()->text.Set(Words::Marked(currencies.back().ToString(formats())));
}

// The flag is ignored: becoming a sportsman takes away the coins, not the experience.
void VisitorExpRewardViewModel::Show(const QuestRewards& rewards, bool) {
    const std::optional<ExpQuestRewardItem> experience = rewards.Experience();
    GetObject().SetActive(experience.has_value());
    if (experience) amount()->text.Set(Words::Marked(experience->ToString(formats())));
}

std::string VisitorQuestRewardView::IconOf(const QuestRewards& questRewards, bool shouldBecomeSportsman) {
    // This picture goes before that of a currency, even if the rewards hold one besides coins.
    if (shouldBecomeSportsman) return "over people/BecameSportsmen";
    const std::vector<CurrencyQuestRewardItem> currencies = PaidCurrencies(questRewards, shouldBecomeSportsman);
    return currencies.empty() ? "" : currencies.back().baseReward.GetIcon();
}

void VisitorQuestRewardView::SetRewards(const QuestRewards& questRewards, bool shouldBecomeSportsman) {
    for (const Handle<VisitorQuestRewardViewModel>& cell : rewards()) cell->Show(questRewards, shouldBecomeSportsman);
}

void RegisterQuestRewardViews() {
    Register<QuestRewardView>("Quillfen.Liftora.View.UI.Quests.QuestRewardView");
    Register<BecomeSportsmanRewardViewModel>("Quillfen.Liftora.View.UI.Quests.BecomeSportsmanRewardViewModel");
    Register<CurrencyRewardViewModel>("Quillfen.Liftora.View.UI.Quests.CurrencyRewardViewModel");
    Register<ExpRewardViewModel>("Quillfen.Liftora.View.UI.Quests.ExpRewardViewModel");
    Register<ResourceRewardViewModel>("Quillfen.Liftora.View.UI.Quests.ResourceRewardViewModel");
    Register<VisitorQuestRewardView>("Quillfen.Liftora.View.UI.Quests.VisitorQuestRewardView");
    Register<VisitorBecomeSportsmanRewardViewModel>(
        "Quillfen.Liftora.View.UI.Quests.VisitorBecomeSportsmanRewardViewModel");
    Register<VisitorCurrencyRewardViewModel>("Quillfen.Liftora.View.UI.Quests.VisitorCurrencyRewardViewModel");
    Register<VisitorExpRewardViewModel>("Quillfen.Liftora.View.UI.Quests.VisitorExpRewardViewModel");
}

}
